const refusals = [
  'client_mismatch',
  'mfa_required',
  'session_too_old',
  'insufficient_scope',
] as const;

/** The result of confirming another device's login. */
export type DeviceAuthorizationOutcome =
  | { type: 'approved'; destinationName: string; deviceAuthorizationRequestId: string }
  | {
      type:
        | 'invalid_user_code'
        | 'not_found'
        | 'conflict'
        | 'throttled'
        | (typeof refusals)[number];
    }
  | { type: 'server_error' | 'unknown_failure'; status: number };

export function mapDeviceAuthorizationVerifyResponse(
  status: number,
  body: {
    error?: unknown;
    destination_name?: string;
    device_authorization_request_id?: string;
  },
): DeviceAuthorizationOutcome {
  const refusal = refusals.find((code) => code === body.error);
  if (status === 200)
    return {
      type: 'approved',
      destinationName: body.destination_name ?? '',
      deviceAuthorizationRequestId: body.device_authorization_request_id ?? '',
    };
  if (status === 400 && body.error === 'invalid_request') return { type: 'invalid_user_code' };
  if (status === 403 && refusal) return { type: refusal };
  if (status === 404) return { type: 'not_found' };
  if (status === 409) return { type: 'conflict' };
  if (status === 429) return { type: 'throttled' };
  return { type: status >= 500 && status <= 599 ? 'server_error' : 'unknown_failure', status };
}
