import { AppState, Alert as SystemAlert } from 'react-native';
import { onAppStateChange } from '../appState';
import { os } from '../os';

export type AlertButton = {
  text: string;
  onPress?: () => void;
  style?: 'default' | 'cancel' | 'destructive';
};

export type Alert = {
  title?: string;
  message?: string;
  /** Defaults to the system's "OK" button. */
  buttons?: AlertButton[];
  /** If true, the back button and a tap outside close the alert on Android. On iOS, only its buttons close it. */
  isDismissable?: boolean;
  /** Called if the user closes the alert without pressing a button. */
  onDismiss?: () => void;
};

const showSystemAlert = ({ title = '', message, buttons, isDismissable, onDismiss }: Alert) =>
  SystemAlert.alert(title, message, buttons, { cancelable: isDismissable, onDismiss });

/** Alerts that wait until the system can show them, as phones drop alerts while the app isn't active. */
const queue: Alert[] = [];
/** Identifies the visible alert. Null if no alert is visible, or if the system may have dropped the alert. */
let currentToken: object | null = null;

function showNextAlert() {
  const [alert] = queue;
  if (!alert || currentToken || AppState.currentState !== 'active') return;
  const token = {};
  currentToken = token;
  const closeWith = (callback?: () => void) => () => {
    if (queue[0] !== alert) return;
    queue.shift();
    currentToken = null;
    callback?.();
    showNextAlert();
  };
  const buttons = alert.buttons ?? [{ text: 'OK' }];
  showSystemAlert({
    ...alert,
    buttons: buttons.map((button) => ({ ...button, onPress: closeWith(button.onPress) })),
    onDismiss() {
      // When the app shows an alert again, Android reports that the first copy was dismissed. Ignore this event.
      if (currentToken !== token) return;
      if (alert.isDismissable) return closeWith(alert.onDismiss)();
      currentToken = null;
      showNextAlert();
    },
  });
}

function showQueuedAlerts() {
  // On Android, a new alert would replace the visible one, so show one alert at a time.
  if (os === 'android') return showNextAlert();
  // iOS can show several alerts on top of each other, so show the whole queue.
  if (AppState.currentState === 'active') queue.splice(0).forEach(showSystemAlert);
}

onAppStateChange((state) => {
  // If the user leaves the app while an alert is open, the system may drop the alert, so show it again.
  if (state !== 'active') currentToken = null;
  showQueuedAlerts();
});

export function showAlert(alert: Alert) {
  queue.push(alert);
  showQueuedAlerts();
}
