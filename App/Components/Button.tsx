import { TouchableOpacity, type TouchableOpacityProps } from 'react-native';

type ButtonProps = Omit<TouchableOpacityProps, 'accessibilityLabel'> & {
  /** What a screen reader says; for a button with a text, that text. */
  label: string;
};

/** Anything that is pressed. It fades while the finger is on it. */
export function Button({ label, 'aria-selected': isChosen, ...props }: ButtonProps) {
  // Phones say that a button is chosen, browsers that it is pressed; only a tab is selected in both.
  const chosen =
    props.accessibilityRole === 'tab'
      ? { 'aria-selected': isChosen }
      : { accessibilityState: { selected: isChosen }, 'aria-pressed': isChosen };
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={label}
      {...chosen}
      {...props}
    />
  );
}
