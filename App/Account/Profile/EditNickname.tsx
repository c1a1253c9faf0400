/*
 * Edits the nickname in local state and saves it with the button in the header. Typing and the
 * clear button share `change`, which also decides whether that button is enabled.
 */
import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { ClearableTextInput } from '@/Components/ClearableTextInput';
import { NavBarTextButton } from '@/Components/Header/NavBarTextButton';
import { useHeader } from '@/Components/Header/useHeader';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTranslate } from '@/I18n/translator';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { usernameMaxLength } from '../Member/username';
import { editorStyles } from './editorStyles';
import { useProfileEditor } from './useProfileEditor';

export function EditNickname() {
  const t = useTranslate();
  const { screen } = useThemeStyle(editorStyles);
  // Looks at the error flag instead of comparing names as the other editors do with their values.
  // So saving an unchanged name also counts as a success.
  const { profile, isUpdating, save } = useProfileEditor((now) => !now.error);
  // Read from the profile once, so a later profile response doesn't overwrite the typed text.
  const [name, setName] = useState(profile?.name ?? '');
  /** True if the user has cleared the name. Disables the button that saves the name. */
  const [isEmptied, setEmptied] = useState(false);
  const change = (text: string) => {
    setName(text);
    setEmptied(text === '');
  };

  useHeader({
    right: (
      <NavBarTextButton
        text={t('finish')}
        isLoading={isUpdating}
        disabled={isEmptied}
        nickNameIsEmpty={isEmptied}
        handlePressed={() => {
          Keyboard.dismiss();
          // The profile API calls the field `firstName`, and the store renames it to `name` when
          // it parses the response.
          save({ firstName: name });
        }}
      />
    ),
  });

  return (
    <View style={screen}>
      <ClearableTextInput
        label={t('editNicknameScreen')}
        input={name}
        hint={t('editNamePlaceholder')}
        maxLength={usernameMaxLength}
        handleTextChange={change}
        handleClearPress={() => change('')}
      />
      <ToastContainer />
    </View>
  );
}
