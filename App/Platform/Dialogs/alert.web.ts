import type * as phone from './alert';

type AlertPresenter = (alert: phone.Alert) => void;

let presenter: AlertPresenter | null = null;
const queue: phone.Alert[] = [];

/** Sets the function that shows alerts in the browser build, and calls it for all queued alerts. */
export function setAlertPresenter(show: AlertPresenter | null) {
  presenter = show;
  if (show) for (const alert of queue.splice(0)) show(alert);
}

export function showAlert(alert: phone.Alert) {
  if (presenter) presenter(alert);
  else queue.push(alert);
}

({ showAlert }) satisfies typeof phone;
