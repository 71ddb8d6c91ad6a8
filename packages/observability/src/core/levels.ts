export type LogLevel = 'DEBUG' | 'INFO' | 'WARN' | 'ERROR';

/** The layer that an event comes from. Everything that the app itself reports is "RN". */
export type Source = 'RN' | 'NATIVE' | 'KMM' | 'WEB' | 'RUST';

export const FLAG_LEVEL_DEBUG = 1;
export const FLAG_LEVEL_INFO = 2;
export const FLAG_LEVEL_WARN = 4;
export const FLAG_LEVEL_ERROR = 8;
export const FLAG_LEVEL_ALL = 15;

const FLAG_SOURCE_RN = 16;
const FLAG_SOURCE_NATIVE = 32;
const FLAG_SOURCE_KMM = 64;
const FLAG_SOURCE_WEB = 128;
const FLAG_SOURCE_RUST = 256;
export const FLAG_SOURCE_ALL = 496;

const levelBits: Record<LogLevel, number> = {
  DEBUG: FLAG_LEVEL_DEBUG,
  INFO: FLAG_LEVEL_INFO,
  WARN: FLAG_LEVEL_WARN,
  ERROR: FLAG_LEVEL_ERROR,
};

const sourceBits: Record<Source, number> = {
  RN: FLAG_SOURCE_RN,
  NATIVE: FLAG_SOURCE_NATIVE,
  KMM: FLAG_SOURCE_KMM,
  WEB: FLAG_SOURCE_WEB,
  RUST: FLAG_SOURCE_RUST,
};

export const levelOrdinals: Record<LogLevel, number> = { DEBUG: 0, INFO: 1, WARN: 2, ERROR: 3 };

export function getFootprint(event: { level: LogLevel; source: Source }): number {
  return (levelBits[event.level] ?? 0) | (sourceBits[event.source] ?? 0);
}

/** A handler receives an event when its mask holds both the event's level and its source. */
export function admits(footprint: number, event: { level: LogLevel; source: Source }): boolean {
  return (footprint | getFootprint(event)) === footprint;
}
