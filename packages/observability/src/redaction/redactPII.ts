import type { Metadata } from '../core/events';
import { REDACTED, redactPIIString } from './redactPIIString';

const deepest = 5;

/** Keys whose values are always removed. A word within a camel-case key isn't recognized. */
const secretKeys = [
  /\b(?:(?:first|last|full)[-_]?n?ame|fname|lname)\b/i,
  /\b(?:password|credential|secret|token|signedstring)\b/i,
  /\b(?:access[-_]?token|MWSAuthToken|refresh[-_]?token|api[-_]?key|key|client[-_]?(?:secret|key|token))\b/i,
  /\bcredit[-_]?card\b/i,
  /device[-_]?id/i,
  /\bgift[-_]?card(?:[-_]?|\.)code\b/i,
  /\b(?:ssn[-_]?last4|personal[-_]?id[-_]?number|personal[-_]?address|dob|wallet|crypto)\b/i,
  /\b(?:carrier[-_]?license|routing|account|license)[-_]?number\b|\bbusiness[-_]?tax[-_]?id\b/i,
  /\b(?:cookie|x[-_]?csrf[-_]?token)|x-request-id\b/i,
];

/** A copy without personal data and secrets. Everything below the fifth level is removed. */
export function redactPII(record: Metadata | undefined, depth = 0): Metadata | undefined {
  return redactRecord(record, depth, []);
}

function redactRecord(
  record: Metadata | undefined,
  depth: number,
  lists: readonly unknown[],
): Metadata | undefined {
  if (!record || depth > deepest) return undefined;
  return Object.fromEntries(
    Object.entries(record).map(([key, value]) => [key, redactValue(key, value, depth, lists)]),
  );
}

/** `lists` are the lists that contain the value. A list that contains itself would cause an endless loop. */
function redactValue(
  key: string,
  value: unknown,
  depth: number,
  lists: readonly unknown[],
): unknown {
  if (key && secretKeys.some((pattern) => pattern.test(key))) return REDACTED;
  if (Array.isArray(value)) {
    if (lists.includes(value)) return undefined;
    return value.map((item) => redactValue('', item, depth, [...lists, value]));
  }
  if (typeof value === 'object' && value !== null)
    return redactRecord(value as Metadata, depth + 1, lists);
  return typeof value === 'string' ? redactPIIString(value) : value;
}
