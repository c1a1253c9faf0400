import type * as phone from './alert';

type Show = (alert: phone.Alert) => void;

let host: Show | null = null;
const queue: phone.Alert[] = [];

/** Sets the dialog that shows the browser build's alerts, including those that are already waiting. */
export function setAlertHost(show: Show | null) {
  host = show;
  if (show) for (const alert of queue.splice(0)) show(alert);
}

export function showAlert(alert: phone.Alert) {
  if (host) host(alert);
  else queue.push(alert);
}

({ showAlert }) satisfies typeof phone;
