const pressedBySpace = ['checkbox', 'radio', 'switch', 'tab'];

/**
 * React Native for the web handles the space bar only for elements that are buttons in the browser,
 * not for these roles.
 */
document.addEventListener('keydown', (event) => {
  const { target } = event;
  if (event.key !== ' ' || event.defaultPrevented || !(target instanceof HTMLElement)) return;
  if (target.matches('input, button') || !pressedBySpace.includes(target.role ?? '')) return;
  event.preventDefault();
  if (!event.repeat) target.click();
});

/** On a phone a held Enter key presses a button once; browsers repeat the press. */
document.addEventListener(
  'keydown',
  (event) => {
    const { repeat, key, target } = event;
    if (repeat && key === 'Enter' && !(target instanceof HTMLTextAreaElement))
      event.preventDefault();
  },
  { capture: true },
);

/**
 * Lets people at a desk type amounts and PINs: a typed key presses the drawn key, unless something
 * covers it.
 */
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
