import { TextInput } from 'react-native';
import type * as phone from './GrowingTextInput';

/** Makes the field grow with its text. React Native has no type for this web-only style. */
const growWithText: object = { fieldSizing: 'content' };

export const GrowingTextInput: typeof phone.GrowingTextInput = ({
  style,
  onEndEditing,
  ...props
}) => (
  <TextInput
    {...props}
    multiline
    rows={1}
    // Let the Tab key skip read-only fields.
    focusable={props.editable}
    style={[style, growWithText]}
    onBlur={({ target }) => {
      // If the whole browser window loses the focus, the field stays the active element, and editing continues.
      if (document.activeElement !== (target as unknown)) onEndEditing?.();
    }}
  />
);
