interface Drag {
  begin(offset: number): void;
  /**
   * The finger was lifted. The list may go on scrolling at this velocity, in pixels per
   * millisecond.
   */
  end(offset: number, velocity: number): void;
  /** The list has come to rest after a drag. Not called for a wheel, which stops at every notch. */
  rest(offset: number): void;
}

/**
 * If the finger rests for so many milliseconds before it is lifted, the list doesn't go on
 * scrolling.
 */
const pause = 50;

/** Reports when a finger starts and stops dragging a list, and when the list comes to rest. */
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
