import type * as phone from './alert';

type Show = (alert: phone.Alert) => void;

let host: Show | null = null;
const waiting: phone.Alert[] = [];

/** The dialog that shows the alerts of the browser build, those that came before it included. */
export function setAlertHost(show: Show | null) {
  host = show;
  if (show) for (const alert of waiting.splice(0)) show(alert);
}

export function showAlert(alert: phone.Alert) {
  if (host) host(alert);
  else waiting.push(alert);
}

({ showAlert }) satisfies typeof phone;
