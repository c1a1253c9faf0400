import type { Ref } from 'react';
import { TextInput, type TextInputInstance, type TextInputProps } from 'react-native';

type Props = Omit<TextInputProps, 'multiline' | 'onBlur' | 'onEndEditing'> & {
  ref?: Ref<TextInputInstance>;
  onEndEditing?: () => void;
};

/** A multiline text field that grows with its text, up to its style's `maxHeight`. */
export const GrowingTextInput = ({ onEndEditing, ...props }: Props) => (
  <TextInput
    // On Android, a field that becomes editable after mounting can't get the focus, so remount it.
    key={String(props.editable)}
    {...props}
    multiline
    onEndEditing={() => onEndEditing?.()}
  />
);
