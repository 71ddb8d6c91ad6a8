/*
 * Turns a log event into readable text, and supplies the tag and stack formatting that the log
 * handlers share. createLogMessageFromEvent adds the parts in a fixed order and relies on the two
 * helpers for the tags and the stack.
 */
import { jsonText } from '@ledgora/platform';
import type { LogHandlerEvent } from './events';
import type { LogLevel } from './levels';

/** The symbols that mark the levels in a log. */
export const levelMarks: Record<LogLevel, string> = {
  DEBUG: '\u{1F41E}',
  INFO: '\u2139\uFE0F',
  WARN: '\u26A0\uFE0F',
  ERROR: '\u26D4',
};

const longestStack = 1024;

export function createStringFromTags(tags: readonly string[]): string {
  // Blank tags drop out before the join, so ['Pay', ' ', 'Card'] gives "Pay::Card".
  return tags.filter((tag) => tag.trim() !== '').join('::');
}

/**
 * This overload promises a string to callers that pass one; undefined passes through. A stack of
 * 1500 characters becomes its first 1024 and three dots.
 */
export function trimStacktrace(stack: string): string;
export function trimStacktrace(stack: string | undefined): string | undefined;
export function trimStacktrace(stack: string | undefined): string | undefined {
  if (stack === undefined || stack.length < longestStack) return stack;
  return `${stack.slice(0, longestStack)}...`;
}

/** Formats an event as one line, followed by the error's stack. Returns undefined for an unknown level. */
export function createLogMessageFromEvent(event: LogHandlerEvent): string | undefined {
  const prefix = levelMarks[event.level];
  if (!prefix) return undefined;
  // A WARN from RN at 5 with tags a and b and the message "hi" gives the mark, then "[5] RN > a::b
  // > hi".
  let line = `${prefix} [${event.createdTimeMs}] ${event.source}`;
  if (event.tags.length > 0) line += ` > ${createStringFromTags(event.tags)}`;
  line += ` > ${event.message}`;
  if (event.metadata) line += ` ${jsonText(event.metadata)}`;
  if (event.handlerMetadata) line += ` ${jsonText(event.handlerMetadata)}`;
  if (event.error) line += `\n${trimStacktrace(event.error.stack) ?? ''}`;
  return line;
}
