const pressedBySpace = ['checkbox', 'radio', 'switch', 'tab'];

/** React Native's elements of these kinds hear the space bar only where the browser has its own. */
document.addEventListener('keydown', (event) => {
  const { target } = event;
  if (event.key !== ' ' || event.defaultPrevented || !(target instanceof HTMLElement)) return;
  if (target.matches('input, button') || !pressedBySpace.includes(target.role ?? '')) return;
  event.preventDefault();
  if (!event.repeat) target.click();
});

/** A phone presses a button once, however long Enter is held; browsers press it again and again. */
document.addEventListener(
  'keydown',
  (event) => {
    const { repeat, key, target } = event;
    if (repeat && key === 'Enter' && !(target instanceof HTMLTextAreaElement))
      event.preventDefault();
  },
  { capture: true },
);

/** At a desk people type amounts and PINs: that presses the drawn keys, where nothing lies over them. */
document.addEventListener('keydown', (event) => {
  const { key, repeat, target } = event;
  if (event.defaultPrevented || event.ctrlKey || event.metaKey || event.altKey) return;
  if (target instanceof HTMLElement && target.matches('input, textarea, select')) return;
  const keys = [...document.querySelectorAll<HTMLElement>('[aria-keyshortcuts]')];
  const drawn = keys.find((one) => one.ariaKeyShortcuts?.split(' ').includes(key) && isOnTop(one));
  if (!drawn) return;
  event.preventDefault();
  if (!repeat || key === 'Backspace') drawn.click();
});

function isOnTop(element: HTMLElement) {
  const { x, y, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
}
