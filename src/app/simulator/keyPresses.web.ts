const pressedBySpace = ['checkbox', 'radio', 'switch', 'tab'];

/** React Native's elements of these kinds hear the space bar only where the browser has its own. */
document.addEventListener('keydown', (event) => {
  const { target } = event;
  if (event.key !== ' ' || event.defaultPrevented || !(target instanceof HTMLElement)) return;
  if (target.matches('input, button') || !pressedBySpace.includes(target.role ?? '')) return;
  event.preventDefault();
  if (!event.repeat) target.click();
});
