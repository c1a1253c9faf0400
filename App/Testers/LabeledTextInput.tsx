/*
 * Puts a visible label above a text field whose value the parent holds. Typing and clearing both
 * report through `onChange`, clearing with an empty string.
 */
import { Text } from 'react-native';
import { UnderlineTextInput, useFocusState } from '@/Components/UnderlineTextInput';
import { CommonStyles } from '@/Themes/CommonStyles';

type Props = { label: string; value: string; onChange: (value: string) => void };

/**
 * The props from `useFocusState` come first, so the explicit ones win.
 */
export const LabeledTextInput = ({ label, value, onChange }: Props) => (
  <>
    <Text style={styles.label}>{label}</Text>
    <UnderlineTextInput
      {...useFocusState()}
      accessibilityLabel={label}
      value={value}
      onChangeText={onChange}
      onClear={() => onChange('')}
      hasClearButton
    />
  </>
);

const styles = { label: { ...CommonStyles.p1, marginTop: 8 } } as const;
