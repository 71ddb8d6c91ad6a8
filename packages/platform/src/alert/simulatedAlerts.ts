import { openWindowFor } from '../app-state/simulatedAppState';
import { createSetting } from '../simulator/setting';
import type { AlertButton } from './alert';

export interface ShownAlert {
  title: string;
  message?: string;
  buttons: readonly AlertButton[];
}

const shown = createSetting<readonly ShownAlert[]>(null, []);
openWindowFor(shown, (alerts) => alerts.length > 0);

export const alerts = {
  /** The open alerts, the first one on top. */
  shown,
  /** Presses a button of the alert on top by its text. */
  press(text: string) {
    const [top, ...below] = shown.get();
    const button = top?.buttons.find((one) => one.text === text);
    if (!button) throw new Error(`No open alert has a button "${text}".`);
    shown.set(below);
    button.onPress?.();
  },
};
