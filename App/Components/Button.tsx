import { TouchableOpacity, type TouchableOpacityProps } from 'react-native';

type ButtonProps = Omit<TouchableOpacityProps, 'accessibilityLabel'> & {
  /** What a screen reader says; for a button with a text, that text. */
  label: string;
};

/** Anything that is pressed. It fades while the finger is on it. */
export function Button({ label, ...props }: ButtonProps) {
  return <TouchableOpacity accessibilityRole="button" accessibilityLabel={label} {...props} />;
}
