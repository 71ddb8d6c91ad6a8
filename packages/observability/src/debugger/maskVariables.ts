import type { Metadata } from '../core/events';
import { redactPII } from '../redaction/redactPII';
import { REDACTED } from '../redaction/redactPIIString';

const secretVariables = /accountNumber|routingNumber|^(?:(?:public|link)?token|pin|last4)$/i;

/** Removes account numbers, tokens and personal data from variables before developers see them. */
export function maskVariables(variables: Metadata): Metadata | undefined {
  return maskKnown(redactPII(variables)) as Metadata | undefined;
}

function maskKnown(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(maskKnown);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [
      key,
      secretVariables.test(key) ? REDACTED : maskKnown(inner),
    ]),
  );
}
