import { COFFEE, signIn } from '@ledgora/local-service/testing';
import { deviceSimulator } from '@ledgora/platform';

export interface SentOperation {
  operationName: string;
  query: string;
  variables: Record<string, unknown>;
  /** "POST host/path?query", without the local port. */
  address: string;
  headers: Headers;
}
type Answer = Response | { data?: unknown; errors?: unknown[] | null };

/** Answers every request of the test, and returns the list of sent requests. */
export function answerWith(answer: (operation: SentOperation) => Answer | Promise<Answer>) {
  const sent: SentOperation[] = [];
  deviceSimulator.network.connect(async (request) => {
    const { host, pathname, search } = new URL(request.url);
    const operation = {
      ...(await request.json()),
      address: `${request.method} ${host.replace(/:\d+$/, '')}${pathname}${search}`,
      headers: request.headers,
    };
    sent.push(operation);
    const given = await answer(operation);
    return given instanceof Response ? given : Response.json(given);
  });
  return sent;
}

/** The bank, which answers every session as the owner of the sample's first business. */
export function connectBank() {
  const { send, change } = signIn();
  const sent = answerWith(({ operationName, query, variables }) =>
    send('banking', `/banking/businesses/${COFFEE}/graphql`, { operationName, query, variables }),
  );
  return { sent, change };
}

export const refusal = (code: string) => ({ message: code, extensions: { code } });

export const rejectedToken = () =>
  Response.json(
    {},
    { status: 401, headers: { 'www-authenticate': 'Bearer error="invalid_token"' } },
  );
