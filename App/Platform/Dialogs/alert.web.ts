import type * as phone from './alert';

type Show = (alert: phone.Alert) => void;

let host: Show | null = null;
const queue: phone.Alert[] = [];

/** Sets the function that shows alerts in the browser build, and calls it for all queued alerts. */
export function setAlertHost(show: Show | null) {
  host = show;
  if (show) for (const alert of queue.splice(0)) show(alert);
}

export function showAlert(alert: phone.Alert) {
  if (host) host(alert);
  else queue.push(alert);
}

({ showAlert }) satisfies typeof phone;
