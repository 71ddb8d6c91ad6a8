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
