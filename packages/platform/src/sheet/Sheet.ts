import type { PointerEvent } from 'react';
import { move, transitionTime } from './move';

export interface SheetOwner {
  /** The heights at which the sheet can rest, as fractions of the screen's height, or the height of its content. */
  detents(): readonly number[] | 'fitToContents';
  canBeThrown(): boolean;
  /** Runs before the sheet slides away. False keeps it open, for example because of unsaved changes. */
  mayLeave(): boolean;
  /** Runs once the sheet is out of sight. False brings it back. */
  leave(): boolean;
  /** The sheet was sliding away but stays open. */
  onStay?(): void;
  onDetentChange?(index: number): void;
  /** The user has dragged the sheet down without closing it. */
  onGestureCancel?(): void;
}

interface Drag {
  pointer: number;
  target: Element;
  x: number;
  y: number;
  /** The sheet's position when the drag began. */
  from: number;
  hasMoved: boolean;
  /** The finger has stopped the sheet on its way to a detent. */
  hasStoppedArrival: boolean;
  last: { y: number; time: number };
  /** Pixels per millisecond, downwards. */
  speed: number;
}

/** In pixels. A finger that moves less may still be a press. */
const slop = 8;
/** Milliseconds of further movement that are added to a drag when the finger lets go. */
const momentum = 150;

/**
 * The position of a sheet and its movements. Positions are pixels below its tallest detent. The
 * user can grab the sheet at any time, even while it moves.
 */
export class Sheet {
  element!: HTMLElement;
  shade!: HTMLElement;
  #drag: Drag | undefined;
  #detent: number;
  #isLeaving = false;
  #hidden = 0;

  constructor(
    private owner: SheetOwner,
    firstDetent: number | 'last' = 0,
  ) {
    this.#detent = firstDetent === 'last' ? this.#detents.length - 1 : firstDetent;
  }

  get #detents(): readonly number[] {
    const detents = this.owner.detents();
    return detents === 'fitToContents' ? [1] : detents;
  }

  /** As a fraction of the screen's height; undefined when the sheet fits its content. */
  get height(): number | undefined {
    return this.owner.detents() === 'fitToContents' ? undefined : Math.max(...this.#detents);
  }

  open() {
    this.#isLeaving = false;
    this.#place(this.#closed);
    return this.#glide(this.#stops[this.#detent] ?? 0);
  }

  close(time?: number) {
    this.#isLeaving = true;
    return this.#glide(this.#closed, time);
  }

  /** Goes to its position without an animation. */
  stand() {
    const stop = this.#stops[this.#detent] ?? 0;
    this.#place(stop);
    this.#fitContent(stop);
  }

  /**
   * Pads the content by the sheet's part that is below the screen. Otherwise the user could not
   * scroll to the last row, nor see the footer.
   */
  #fitContent(hidden: number) {
    this.#hidden = hidden;
    this.element.style.paddingBottom = `${hidden}px`;
  }

  /**
   * A sheet that fits its content slides to its new height. Other sheets change with the screen,
   * for example when the phone is rotated, and take their new height at once.
   */
  resize(from: number, to: number) {
    if (this.#drag || this.#isLeaving) return;
    if (this.height) {
      // The padding below the content may be larger than the new height.
      this.#fitContent(0);
      this.#stop(0);
      return this.stand();
    }
    this.#stop(this.#position + to - from);
    this.#glide(this.#stops[this.#detent] ?? 0);
  }

  grab(event: PointerEvent) {
    const target = event.target as Element;
    if (event.button !== 0 || target.closest('input, textarea, select, [contenteditable]')) return;
    const isFlying = this.element.getAnimations().some((one) => one.playState === 'running');
    const from = this.#position;
    const hasStoppedArrival = isFlying && !this.#isLeaving;
    if (isFlying) this.#hold(event.pointerId, from);
    this.#drag = {
      pointer: event.pointerId,
      target,
      x: event.clientX,
      y: event.clientY,
      from,
      hasMoved: isFlying,
      hasStoppedArrival,
      last: { y: event.clientY, time: event.timeStamp },
      speed: 0,
    };
  }

  /** Keeps the browser from scrolling with a finger that moves the sheet. */
  touch(event: TouchEvent) {
    const [finger] = event.touches;
    const drag = this.#drag;
    if (!drag || !finger || !event.cancelable) return;
    if (drag.hasMoved || !this.#isForContent(drag, finger, true)) event.preventDefault();
  }

  drag(event: PointerEvent) {
    const drag = this.#drag;
    if (drag?.pointer !== event.pointerId) return;
    const down = event.clientY - drag.y;
    if (!drag.hasMoved) {
      if (Math.hypot(event.clientX - drag.x, down) < slop) return;
      if (this.#isForContent(drag, event, event.pointerType === 'touch')) {
        this.#drag = undefined;
        return;
      }
      drag.hasMoved = true;
      this.#hold(event.pointerId, drag.from);
    }
    const time = event.timeStamp - drag.last.time;
    if (time > 0) {
      const speed = (event.clientY - drag.last.y) / time;
      drag.speed = drag.speed * 0.4 + speed * 0.6;
      drag.last = { y: event.clientY, time: event.timeStamp };
    }
    const aim = drag.from + down;
    this.#place(aim < 0 ? aim / 6 : aim);
  }

  /** Sideways drags, and those that scroll a list, belong to the sheet's content. */
  #isForContent(drag: Drag, now: { clientX: number; clientY: number }, canScroll: boolean) {
    const down = now.clientY - drag.y;
    if (Math.abs(now.clientX - drag.x) > Math.abs(down)) return true;
    // A sheet that can still be pulled up moves before its list scrolls.
    if (!canScroll || (down < 0 && drag.from > 0)) return false;
    for (let part: Element | null = drag.target; part; part = part.parentElement) {
      if (part === this.element) return false;
      const left =
        down > 0 ? part.scrollTop : part.scrollHeight - part.clientHeight - part.scrollTop;
      if (left >= 1 && /auto|scroll/.test(getComputedStyle(part).overflowY)) return true;
    }
    return false;
  }

  release(event: PointerEvent) {
    const drag = this.#drag;
    if (drag?.pointer !== event.pointerId) return;
    this.#drag = undefined;
    if (!drag.hasMoved) return;
    this.element.style.userSelect = '';
    swallowClick();

    // The second tap of a double tap must not throw away the sheet that the first has opened.
    const isTap = Math.hypot(event.clientX - drag.x, event.clientY - drag.y) < slop;
    if (isTap && drag.hasStoppedArrival) return this.#settle(this.#detent, drag.from);

    // If the finger rested before it let go, the sheet doesn't move on.
    const speed = event.timeStamp - drag.last.time > 60 ? 0 : drag.speed;
    const aim = this.#position + speed * momentum;
    const stops = this.#stops;
    const distances = [...stops, this.#closed].map((stop) => Math.abs(stop - aim));
    const nearest = distances.indexOf(Math.min(...distances));
    const hasStop = nearest < stops.length;
    if (!hasStop && this.owner.canBeThrown()) this.#throwAway(speed);
    else this.#settle(hasStop ? nearest : stops.indexOf(Math.max(...stops)), drag.from);
  }

  cancel(event: PointerEvent) {
    const drag = this.#drag;
    if (drag?.pointer !== event.pointerId) return;
    this.#drag = undefined;
    if (drag.hasMoved) this.#settle(this.#detent, drag.from);
  }

  async #throwAway(speed: number) {
    if (!this.owner.mayLeave()) return this.#settle(this.#detent, 0);
    const distance = this.#closed - this.#position;
    const time = Math.min(transitionTime, Math.max(120, distance / Math.max(speed, 0.1)));
    const isGone = await this.close(time);
    // Something else has closed the sheet meanwhile.
    if (!isGone && this.#isLeaving) return;
    if (isGone && this.owner.leave()) return;
    this.owner.onStay?.();
    if (isGone) this.#settle(this.#detent, 0);
  }

  #settle(detent: number, from: number) {
    const stop = this.#stops[detent] ?? 0;
    const hasChanged = detent !== this.#detent;
    const wasPulledDown = this.#position > from;
    this.#isLeaving = false;
    this.#detent = detent;
    this.#glide(stop);
    if (hasChanged) this.owner.onDetentChange?.(detent);
    else if (wasPulledDown) this.owner.onGestureCancel?.();
  }

  get #stops(): number[] {
    const tallest = Math.max(...this.#detents);
    return this.#detents.map((detent) => (1 - detent / tallest) * this.element.offsetHeight);
  }

  get #closed(): number {
    return this.element.offsetHeight;
  }

  get #position(): number {
    return Number.parseFloat(getComputedStyle(this.element).translate.split(' ')[1] ?? '0');
  }

  /** The opacity of the shade over the screen behind: 1 while the sheet is open, 0 when it is gone. */
  #shadeAt(position: number): number {
    const lowest = Math.max(...this.#stops);
    return Math.min(1, Math.max(0, (this.#closed - position) / (this.#closed - lowest)));
  }

  #stop(position: number) {
    this.#isLeaving = false;
    for (const part of [this.element, this.shade])
      for (const animation of part.getAnimations()) animation.cancel();
    this.#place(position);
  }

  #hold(pointer: number, position: number) {
    this.#stop(position);
    this.element.setPointerCapture(pointer);
    this.element.style.userSelect = 'none';
  }

  #place(position: number) {
    if (position < this.#hidden) this.#fitContent(0);
    this.element.style.translate = `0 ${position}px`;
    this.shade.style.opacity = String(this.#shadeAt(position));
  }

  async #glide(to: number, duration = transitionTime) {
    const from = this.#position;
    const time = from === to ? 0 : duration;
    const parts = [
      move(this.element, [{ translate: `0 ${from}px` }, { translate: `0 ${to}px` }], { time }),
      move(this.shade, [{ opacity: this.#shadeAt(from) }, { opacity: this.#shadeAt(to) }], {
        time,
      }),
    ];
    this.#place(to);
    const hasArrived = (await Promise.all(parts)).every((one) => one);
    if (hasArrived && !this.#isLeaving) this.#fitContent(to);
    return hasArrived;
  }
}

/** After a drag the browser also sends a click to the element under the finger. */
function swallowClick() {
  const swallow = (event: Event) => {
    event.preventDefault();
    event.stopPropagation();
  };
  window.addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }));
}
