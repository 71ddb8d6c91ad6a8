/*
 * The errors with which sending an event can fail, each with a message that is complete when the
 * error is created. Those for a rejected event or batch also keep the response, so that a caller
 * can inspect it without parsing the message.
 */
import { jsonText } from '@ledgora/platform';

export interface EdgeResponse {
  status?: number;
  message: string;
}

/**
 * Shared by the errors that quote a response, so that their messages end alike: a status of 400
 * gives `Response received: {"status":400,"message":"unknown field"}`.
 */
const received = (response: unknown) => `Response received: ${jsonText(response)}`;

/** The edge has rejected the event. */
export class VelotraxUnableToProduceError extends Error {
  /**
   * String(error) begins with this name. Without it, the text would begin with "Error", as for a
   * plain error.
   */
  override name = 'VelotraxUnableToProduceError';
  constructor(readonly response: EdgeResponse) {
    super(`Error producing to the Velotrax Edge. ${received(response)}`);
  }
}

/** A proxy between the phone and the edge has rejected the event. */
export class VelotraxInterceptedProduceError extends Error {
  override name = 'VelotraxInterceptedProduceError';
  constructor(readonly response: EdgeResponse) {
    super(`Response not from Velotrax Edge. ${received(response)}`);
  }
}

/** The edge has accepted only some events of a batch. */
export class VelotraxBatchProduceError extends Error {
  override name = 'VelotraxBatchProduceError';
  constructor(readonly response: unknown) {
    super(`Error producing to the Velotrax Edge. ${received(response)}`);
  }
}

/** The request got no response. */
export class VelotraxRequestError extends Error {
  override name = 'VelotraxRequestError';
  constructor(failure: unknown, schemaIds: readonly string[]) {
    // A batch can contain a schema many times, but the Set lists it once: a, a, b becomes "a, b".
    super(
      'Error completing request. A network failure may have prevented the request from ' +
        `completing. Error: ${failure}. Schemas: ${[...new Set(schemaIds)].join(', ')}`,
    );
  }
}

export class VelotraxResponseReadError extends Error {
  override name = 'VelotraxResponseReadError';
  constructor(
    readonly error: unknown,
    readonly status?: number,
  ) {
    // Anything can be thrown, even undefined. Only a missing message is replaced; an empty one
    // stays empty.
    const reason = (error as Error | undefined)?.message ?? 'Unknown error';
    super(
      `Error reading response from Velotrax Edge. Status: ${status ?? 'unknown'}. Error: ${reason}`,
    );
  }
}

export class VelotraxRetriesExceededError extends Error {
  override name = 'VelotraxRetriesExceededError';
  constructor(error: Error) {
    // String() puts the inner error's name before its message, so the text begins with "Error: "
    // for a plain error.
    super(String(error));
  }
}

export class VelotraxUnableToInstantiateMiddlewareError extends Error {
  override name = 'VelotraxUnableToInstantiateMiddlewareError';
}
