import { TextInput } from 'react-native';
import type * as phone from './GrowingTextInput';

/** Makes the field grow with its text. React Native has no type for this web-only style. */
const growWithText: object = { fieldSizing: 'content' };

/** Browsers reduce this position to the length of the text. */
const endOfText = { start: 1_000_000, end: 1_000_000 };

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
    // Browsers place the cursor before a text that was in the field from the start.
    selection={props.editable ? endOfText : undefined}
    style={[style, growWithText]}
    onBlur={({ target }) => {
      // Editing continues if the whole browser window loses the focus. The field is still the active element then.
      if (document.activeElement !== (target as unknown)) onEndEditing?.();
    }}
  />
);
