import { Alert as SystemAlert } from 'react-native';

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

export const showAlert = ({ title = '', message, buttons, isDismissable, onDismiss }: Alert) =>
  SystemAlert.alert(title, message, buttons, { cancelable: isDismissable, onDismiss });
