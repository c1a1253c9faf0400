import type { Ref } from 'react';
import { TextInput, type TextInputInstance, type TextInputProps } from 'react-native';

type Props = Omit<TextInputProps, 'multiline' | 'onBlur' | 'onEndEditing'> & {
  ref?: Ref<TextInputInstance>;
  onEndEditing?: () => void;
};

/** A field of many lines that is as high as its text, as far as its style lets it grow. */
export const GrowingTextInput = ({ onEndEditing, ...props }: Props) => (
  <TextInput {...props} multiline onEndEditing={() => onEndEditing?.()} />
);
