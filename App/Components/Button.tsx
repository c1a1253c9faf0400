import { TouchableOpacity, type TouchableOpacityProps } from 'react-native';

type ButtonProps = Omit<TouchableOpacityProps, 'accessibilityLabel'> & {
  /** Screen reader label. For a button with a text, pass that text. */
  label: string;
};

/** A button that fades while it is pressed. */
export function Button({ label, 'aria-selected': isSelected, ...props }: ButtonProps) {
  // Browsers support the state "selected" only for tabs, so other buttons use "pressed".
  const selectedProps =
    props.accessibilityRole === 'tab'
      ? { 'aria-selected': isSelected }
      : { accessibilityState: { selected: isSelected }, 'aria-pressed': isSelected };
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={label}
      {...selectedProps}
      {...props}
    />
  );
}
