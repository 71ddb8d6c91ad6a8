import { copy, isPlainObject } from './copy';
import { holdRemote, release, retain } from './retain';

type AnyFunction = (...args: any[]) => unknown;

/** One call, answer or farewell to a function. Functions themselves cross as `{ [functionKey]: id }`. */
type Message =
  | { type: 'call'; id: number; target: string | number; args: unknown }
  | { type: 'answer'; id: number; value?: unknown; error?: string }
  | { type: 'forget'; target: number };

const functionKey = '_@f';
/** Never used twice, so that nothing late can mean something new. */
let lastId = 0;

/** What an encoder can ask of its endpoint. */
export interface EncoderInput {
  /** Makes a function known to the other side. */
  share(target: AnyFunction): number;
  /** A function that calls the other side's. */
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

/** One side of a channel over which both call each other's functions. */
export interface Endpoint {
  /** Names what the other side may call. */
  expose(functions: Record<string, AnyFunction | undefined>): void;
  /** Rejects when the other side fails, has no such function, or goes away. */
  call(name: string, ...args: unknown[]): Promise<unknown>;
  /** The other side has gone: nothing more is heard, and no call goes on waiting. */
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
