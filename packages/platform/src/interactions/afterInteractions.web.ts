const MAX_DELAY_MS = 1000;
const page = globalThis.document;

let touches = 0;
for (const [type, change] of [
  ['pointerdown', 1],
  ['pointerup', -1],
  ['pointercancel', -1],
] as const)
  page?.addEventListener(type, () => (touches = Math.max(0, touches + change)), true);

const isMoving = (animation: Animation) =>
  animation.playState === 'running' &&
  animation.effect?.getComputedTiming().iterations !== Number.POSITIVE_INFINITY;

export function afterInteractions(task: () => void): () => void {
  const latest = Date.now() + MAX_DELAY_MS;
  let timer: ReturnType<typeof setTimeout>;
  const check = () => {
    const busy = touches > 0 || page?.getAnimations?.().some(isMoving);
    if (busy && Date.now() < latest) timer = setTimeout(check, 16);
    else task();
  };
  timer = setTimeout(check);
  return () => clearTimeout(timer);
}
