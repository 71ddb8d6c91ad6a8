interface Pull {
  /** How far the user has pulled, in pixels. */
  move(distance: number): void;
  end(distance: number): void;
}

const slop = 8;
/** A wheel counts as released after so many milliseconds without movement. */
const wheelRest = 160;

/** Reports when the user pulls a list down, by finger or by wheel, that is already at its top. */
export function onPull(list: Element, { move, end }: Pull): () => void {
  let start: number | undefined;
  let distance = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const pull = (event: Event, to: number) => {
    event.preventDefault();
    distance = Math.max(0, to);
    move(distance);
  };
  const release = () => {
    if (distance > 0) end(distance);
    start = undefined;
    distance = 0;
  };
  const onTouchStart = (event: TouchEvent) => {
    start = list.scrollTop <= 0 ? event.touches[0]?.clientY : undefined;
  };
  const onTouchMove = (event: TouchEvent) => {
    if (start === undefined || !event.cancelable) return;
    const down = (event.touches[0]?.clientY ?? 0) - start - slop;
    if (down > 0 || distance > 0) pull(event, down / 2);
  };
  const onWheel = (event: WheelEvent) => {
    if (list.scrollTop > 0 || (event.deltaY >= 0 && distance === 0)) return;
    pull(event, distance - event.deltaY / 4);
    clearTimeout(timer);
    timer = setTimeout(release, wheelRest);
  };

  const listeners = {
    touchstart: onTouchStart,
    touchmove: onTouchMove,
    touchend: release,
    touchcancel: release,
    wheel: onWheel,
  };
  for (const [type, listener] of Object.entries(listeners))
    list.addEventListener(type, listener as EventListener, { passive: false });
  return () => {
    clearTimeout(timer);
    for (const [type, listener] of Object.entries(listeners))
      list.removeEventListener(type, listener as EventListener);
  };
}
