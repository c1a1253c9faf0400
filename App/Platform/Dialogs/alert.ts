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
  /** Without buttons the system shows its own "OK". */
  buttons?: AlertButton[];
  /** A tap beside it or the back button closes it; on iOS only its buttons do. */
  isDismissable?: boolean;
  /** It was closed without a button. */
  onDismiss?: () => void;
};

const show = ({ title = '', message, buttons, isDismissable, onDismiss }: Alert) =>
  SystemAlert.alert(title, message, buttons, { cancelable: isDismissable, onDismiss });

/**
 * Phones forget an alert that comes while the app is not in front, as when the system asks something at the first
 * start. And Android has one at a time: the next takes the place of the one before. So they wait for their turn here.
 */
const waiting: Alert[] = [];
/** What was asked last, as long as it is sure to be seen. */
let shown: object | null = null;

function showFirst() {
  const [alert] = waiting;
  if (!alert || shown || AppState.currentState !== 'active') return;
  const here = {};
  shown = here;
  const answer = (act?: () => void) => () => {
    if (waiting[0] !== alert) return;
    waiting.shift();
    shown = null;
    act?.();
    showFirst();
  };
  const buttons = alert.buttons ?? [{ text: 'OK' }];
  show({
    ...alert,
    buttons: buttons.map((button) => ({ ...button, onPress: answer(button.onPress) })),
    onDismiss() {
      // It came anew, and took its own place.
      if (shown !== here) return;
      if (alert.isDismissable) return answer(alert.onDismiss)();
      shown = null;
      showFirst();
    },
  });
}

function showNext() {
  if (os === 'android') return showFirst();
  // An iPhone lays one over the other.
  if (AppState.currentState === 'active') waiting.splice(0).forEach(show);
}

onAppStateChange((state) => {
  // One that came as the reader left may be lost: it is shown again.
  if (state !== 'active') shown = null;
  showNext();
});

export function showAlert(alert: Alert) {
  waiting.push(alert);
  showNext();
}
