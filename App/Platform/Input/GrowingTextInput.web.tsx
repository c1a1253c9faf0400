import { TextInput } from 'react-native';
import type * as phone from './GrowingTextInput';

/** As high as its text. */
const asOnPhones: object = { fieldSizing: 'content' };

export const GrowingTextInput: typeof phone.GrowingTextInput = ({
  style,
  onEndEditing,
  ...props
}) => (
  <TextInput
    {...props}
    multiline
    rows={1}
    // Browsers would stop at it with the Tab key, though it takes no letters.
    focusable={props.editable}
    style={[style, asOnPhones]}
    onBlur={({ target }) => {
      // It stays the page's active element when only the window loses the focus.
      if (document.activeElement !== (target as unknown)) onEndEditing?.();
    }}
  />
);
