import {
  type BrowserProof,
  PushAuthorization,
  type PushAuthorizationSurroundings,
} from './PushAuthorization';

const ignore = () => {};
const surroundings = (changes: Partial<PushAuthorizationSurroundings>) => ({
  requestCode: async () => ({ isTrusted: false }),
  showWaiting: ignore,
  showVerifying: ignore,
  hideWaiting: ignore,
  askWhatNext: ignore,
  hideQuestion: ignore,
  reportFallback: ignore,
  trustThisPhone: async () => {},
  ...changes,
});

test.each<[BrowserProof, number]>([
  ['proved', 1],
  ['cancelled', 0],
  ['differentUser', 0],
])(
  'after a browser login with the result "%s", the phone asks to be trusted %i times',
  async (proof, times) => {
    const trustThisPhone = jest.fn(async () => {});
    const flow = new PushAuthorization(() => surroundings({ trustThisPhone }));
    await new Promise<void>((resolve) =>
      flow.start({
        onSuccess: ignore,
        onCancel: ignore,
        async onAlternateFlow() {
          setTimeout(resolve);
          return proof;
        },
      }),
    );
    expect(trustThisPhone).toHaveBeenCalledTimes(times);
  },
);
