interface Drag {
  begin(offset: number): void;
  /** The finger has gone; in pixels for each millisecond, the list may move on. */
  end(offset: number, velocity: number): void;
  /** Nothing moves any more since a finger was there. A wheel has no say: it comes to rest at every notch. */
  rest(offset: number): void;
}

/** Milliseconds without movement after which a finger has stopped before it left. */
const pause = 50;

/** Tells of a finger that scrolls a list, and of every end of scrolling. */
export function onDrag(list: HTMLElement, { begin, end, rest }: Drag): () => void {
  let isTouched = false;
  let isDragged = false;
  let isWheeled = true;
  let last = { offset: list.scrollTop, time: 0, velocity: 0 };

  const onTouchEnd = (event: Event) => {
    isTouched = false;
    if (!isDragged) return;
    isDragged = false;
    end(list.scrollTop, event.timeStamp - last.time > pause ? 0 : last.velocity);
  };
  const listeners = {
    wheel: () => {
      isWheeled = true;
    },
    touchstart: () => {
      isTouched = true;
      isWheeled = false;
    },
    touchend: onTouchEnd,
    touchcancel: onTouchEnd,
    scroll: ({ timeStamp: time }: Event) => {
      const offset = list.scrollTop;
      const velocity = (offset - last.offset) / Math.max(time - last.time, 1);
      last = { offset, time, velocity };
      if (!isTouched || isDragged) return;
      isDragged = true;
      begin(offset);
    },
    scrollend: () => !isWheeled && rest(list.scrollTop),
  };
  for (const [type, listener] of Object.entries(listeners))
    list.addEventListener(type, listener, { passive: true });
  return () => {
    for (const [type, listener] of Object.entries(listeners))
      list.removeEventListener(type, listener);
  };
}
