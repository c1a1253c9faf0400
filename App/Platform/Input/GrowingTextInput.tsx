import type { Ref } from 'react';
import { TextInput, type TextInputInstance, type TextInputProps } from 'react-native';

type Props = Omit<TextInputProps, 'multiline' | 'onBlur' | 'onEndEditing'> & {
  ref?: Ref<TextInputInstance>;
  onEndEditing?: () => void;
};

/** A field of many lines that is as high as its text, as far as its style lets it grow. */
export const GrowingTextInput = ({ onEndEditing, ...props }: Props) => (
  <TextInput
    // Android gives no focus to a field that begins to take letters only now, but to one that comes so.
    key={String(props.editable)}
    {...props}
    multiline
    onEndEditing={() => onEndEditing?.()}
  />
);
