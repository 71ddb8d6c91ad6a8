import { deviceSimulator } from '@ledgora/platform';
import { type AskedOperation, askSampleBank } from './sampleBank';

export interface SentOperation extends AskedOperation {
  /** "POST host/path?query", without the local port. */
  address: string;
  headers: Headers;
}
type Answer = Response | { data?: unknown; errors?: unknown[] };

/** Answers every request of the test; gives the list in which the requests gather. */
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

export const connectSampleBank = (business?: object) =>
  answerWith((operation) => askSampleBank(operation, business));

export const refusal = (code: string) => ({ message: code, extensions: { code } });

export const rejectedToken = () =>
  Response.json(
    {},
    { status: 401, headers: { 'www-authenticate': 'Bearer error="invalid_token"' } },
  );
