import { copy, isPlainObject } from './copy';
import { holdRemote, release, retain } from './retain';

type AnyFunction = (...args: any[]) => unknown;

/** A call, its answer, or the release of a function. Functions are sent as `{ [functionKey]: id }`. */
type Message =
  | { type: 'call'; id: number; target: string | number; args: unknown }
  | { type: 'answer'; id: number; value?: unknown; error?: string }
  | { type: 'forget'; target: number };

const functionKey = '_@f';
/** Never reused, so that a late answer can't match a newer call. */
let lastId = 0;

/** What an encoder needs of its endpoint. */
export interface EncoderInput {
  /** Registers a function, so that the other side can call it. */
  share(target: AnyFunction): number;
  /** Returns a proxy for a function of the other side. */
  reach(id: number): AnyFunction;
}

export interface Encoder {
  encode(value: unknown): unknown;
  decode(value: unknown): unknown;
}

export const createBasicEncoder = ({ share, reach }: EncoderInput): Encoder => ({
  encode: (value) =>
    copy(value, (one) =>
      typeof one === 'function' ? { [functionKey]: share(one as AnyFunction) } : undefined,
    ),
  decode: (value) =>
    copy(value, (one) => {
      const id = isPlainObject(one) && one[functionKey];
      return typeof id === 'number' ? reach(id) : undefined;
    }),
});

export interface Messenger {
  postMessage(message: unknown): void;
  addEventListener(type: 'message', listener: MessageListener): void;
  removeEventListener(type: 'message', listener: MessageListener): void;
}
export type MessageListener = (event: { data: unknown }) => unknown;

/** One side of an RPC channel. */
export interface Endpoint {
  /** Registers functions by name. */
  expose(functions: Record<string, AnyFunction | undefined>): void;
  /** Rejects if the function fails or doesn't exist, or the channel ends. */
  call(name: string, ...args: unknown[]): Promise<unknown>;
  /** Ends the channel and rejects all pending calls. */
  terminate(): void;
}

export function createEndpoint(
  messenger: Messenger,
  createEncoder: (input: EncoderInput) => Encoder = createBasicEncoder,
): Endpoint {
  const exposed = new Map<string | number, AnyFunction>();
  const waiting = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  let isTerminated = false;

  const post = (message: Message) => {
    if (!isTerminated) messenger.postMessage(message);
  };
  const ask = (target: string | number, args: unknown[]) =>
    new Promise<unknown>((resolve, reject) => {
      if (isTerminated) throw new Error('The other side has gone.');
      const id = ++lastId;
      const encoded = encoder.encode(args);
      waiting.set(id, { resolve, reject });
      post({ type: 'call', id, target, args: encoded });
    });

  const encoder = createEncoder({
    share(target) {
      const id = ++lastId;
      exposed.set(id, target);
      return id;
    },
    reach(id) {
      const remote = (...args: unknown[]) => ask(id, args);
      holdRemote(remote, () => post({ type: 'forget', target: id }));
      return remote;
    },
  });

  async function answer({ id, target, args }: Message & { type: 'call' }) {
    let given: unknown;
    try {
      const known = exposed.get(target);
      if (!known) throw new Error(`There is no function "${target}" here.`);
      given = encoder.decode(args);
      retain(given);
      const value = await known(...(given as unknown[]));
      post({ type: 'answer', id, value: encoder.encode(value) });
    } catch (error) {
      post({ type: 'answer', id, error: error instanceof Error ? error.message : String(error) });
    } finally {
      release(given);
    }
  }

  const listener: MessageListener = ({ data }) => {
    const message = data as Message;
    if (message.type === 'call') return answer(message);
    if (message.type === 'forget') return exposed.delete(message.target);
    const call = waiting.get(message.id);
    waiting.delete(message.id);
    if (message.error !== undefined) return call?.reject(new Error(message.error));
    try {
      call?.resolve(encoder.decode(message.value));
    } catch (error) {
      call?.reject(error as Error);
    }
  };
  messenger.addEventListener('message', listener);

  return {
    expose(functions) {
      for (const [name, target] of Object.entries(functions)) if (target) exposed.set(name, target);
    },
    call: (name, ...args) => ask(name, args),
    terminate() {
      if (isTerminated) return;
      isTerminated = true;
      exposed.clear();
      for (const { reject } of waiting.values()) reject(new Error('The other side has gone.'));
      waiting.clear();
      messenger.removeEventListener('message', listener);
    },
  };
}
