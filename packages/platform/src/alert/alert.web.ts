import type { Alert } from './alert';
import { drawAlerts } from './drawAlerts';
import { alerts } from './simulatedAlerts';

if (globalThis.document) drawAlerts();

export const alert: Alert = (title, message, buttons) =>
  alerts.shown.set([
    ...alerts.shown.get(),
    { title, message, buttons: buttons?.length ? buttons : [{ text: 'OK' }] },
  ]);
