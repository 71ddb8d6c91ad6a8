import type { EventMetadata, PipelineBatch } from './events';

/** identityUuid becomes identity_uuid, xCoord x_coord. */
export function convertStringToUnderscoreCase(text: string): string {
  return text
    .split(/(?=[A-Z])/)
    .join('_')
    .toLowerCase();
}

/** Converts the keys of the record itself; records within it keep theirs. */
export function toUnderscoreCase<T extends object | undefined>(record: T, convert = true): T {
  if (!record || !convert) return record;
  return Object.fromEntries(
    Object.entries(record).map(([key, value]) => [convertStringToUnderscoreCase(key), value]),
  ) as T;
}

export function convertAllEventsToUnderscoreCase({ events }: PipelineBatch) {
  return events.map(({ schemaId, payload, metadata, options }) => ({
    schema_id: schemaId,
    payload: toUnderscoreCase(payload, options?.convertEventCase),
    ...(metadata && { metadata: toUnderscoreCase(metadata, options?.convertMetaDataCase) }),
  }));
}

/** The metadata that an event's body contains. The rest is sent only in headers. */
export function metadataForBody(metadata: EventMetadata): object {
  const { clientMessageId, eventCreatedAtMs, consent, consent_provider, consent_version } =
    metadata;
  return toUnderscoreCase({
    clientMessageId,
    eventCreatedAtMs,
    consent,
    consent_provider,
    consent_version,
  });
}

/** The URL's host, always with "https://". */
export function extractDomain(url: string): string {
  return `https://${new URL(url).hostname}`;
}

/** The schema that the edge has rejected, if its message names one. */
export function parseServerSchemaError(text: string): string | undefined {
  return /\[schema_id=(.*?)\]/s.exec(text)?.[1];
}
