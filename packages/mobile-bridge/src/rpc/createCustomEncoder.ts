import { Signal, signal } from '@preact/signals-core';
import { copy, isPlainObject } from './copy';
import { createBasicEncoder, type Encoder, type EncoderInput } from './createEndpoint';
import { decodeBinaryString, isRemoteFile, readFileSync } from './files';
import { assignWithRetainRelease, release, retain } from './retain';
import { safePromise } from './safePromise';

const signalKey = '_@s';
type Subscriber = (value: unknown) => unknown;
interface RemoteSignal {
  value: unknown;
  subscribe(subscriber: Subscriber): unknown;
}

function encodeSignal(source: Signal): Record<string, RemoteSignal> {
  let last = source.peek();
  return {
    [signalKey]: {
      value: last,
      subscribe(subscriber) {
        retain(subscriber);
        const end = source.subscribe((value) => {
          if (Object.is(value, last)) return;
          last = value;
          void safePromise(() => subscriber(value));
        });
        return () => {
          end();
          release(subscriber);
        };
      },
    },
  };
}

function decodeSignal(remote: RemoteSignal): Signal {
  retain(remote);
  const local = signal(remote.value);
  void safePromise(() => remote.subscribe((value) => assignWithRetainRelease(local, value)));
  return local;
}

/** Also encodes signals, which stay in sync with the other side, and files. */
export function createCustomEncoder(input: EncoderInput): Encoder {
  const basic = createBasicEncoder(input);
  return {
    encode: (value) =>
      basic.encode(
        copy(value, (one) => {
          if (one instanceof Signal) return encodeSignal(one);
          if (!(one instanceof File)) return undefined;
          const { name, type, lastModified } = one;
          return { metadata: { name, type, lastModified }, content: readFileSync(one) };
        }),
      ),
    decode: (value) =>
      copy(basic.decode(value), (one) => {
        if (isPlainObject(one) && isPlainObject(one[signalKey]))
          return decodeSignal(one[signalKey] as unknown as RemoteSignal);
        if (!isRemoteFile(one)) return undefined;
        const { name, ...about } = one.metadata;
        return new File([decodeBinaryString(one.content)], name, about);
      }),
  };
}
