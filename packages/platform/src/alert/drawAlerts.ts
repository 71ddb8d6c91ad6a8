import { backButton } from '../back-button/simulatedBackButton';
import { alerts, type ShownAlert } from './simulatedAlerts';

const style = `
.device-alert { box-sizing: border-box; width: min(312px, calc(100% - 48px)); padding: 24px; border: 0;
  border-radius: 28px; background: #f3f3f7; color: #1b1b1f; font: 14px/20px Inter, sans-serif;
  box-shadow: 0 8px 28px rgb(0 0 0 / 0.25); }
.device-alert::backdrop { background: rgb(0 0 0 / 0.4); }
.device-alert h2 { margin: 0 0 12px; font-size: 20px; line-height: 26px; font-weight: 500; }
.device-alert p { margin: 0 0 20px; color: #45464f; white-space: pre-line; }
.device-alert div { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 4px; }
.device-alert button { padding: 10px 8px; border: 0; border-radius: 20px; background: none;
  color: #34518f; font: inherit; font-weight: 600; cursor: pointer; }
.device-alert button:hover { background: rgb(52 81 143 / 0.08); }
.device-alert button[data-style="destructive"] { color: #b3261e; }`;

/** Shows the alert on top as the system would: over everything, until one of its buttons is pressed. */
export function drawAlerts() {
  const sheet = document.createElement('style');
  sheet.textContent = style;
  document.head.append(sheet);

  let shown: ShownAlert | undefined;
  let dialog: HTMLDialogElement | undefined;
  let releaseBackButton = () => {};
  alerts.shown.subscribe(([top]) => {
    if (top === shown) return;
    shown = top;
    dialog?.remove();
    releaseBackButton();
    if (!top) return;

    dialog = document.createElement('dialog');
    dialog.className = 'device-alert';
    dialog.setAttribute('role', 'alertdialog');
    dialog.setAttribute('aria-label', top.title);
    const title = document.createElement('h2');
    title.textContent = top.title;
    const message = document.createElement('p');
    message.textContent = top.message ?? '';
    const buttons = document.createElement('div');
    for (const { text, style } of top.buttons) {
      const button = document.createElement('button');
      button.textContent = text;
      button.dataset.style = style;
      button.onclick = () => alerts.press(text);
      buttons.append(button);
    }
    dialog.append(title, ...(top.message ? [message] : []), buttons);
    // Neither Escape nor the back button closes an alert.
    dialog.addEventListener('cancel', (event) => event.preventDefault());
    // Browsers close a dialog at the second Escape in a row, whatever the page does, so it is
    // opened again.
    const own = dialog;
    own.addEventListener('close', () => own.isConnected && own.showModal());
    releaseBackButton = backButton.onPress(() => true);
    document.body.append(dialog);
    dialog.showModal();
  });
}
