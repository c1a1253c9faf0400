import { useState } from 'react';
import { Keyboard, TextInput, View } from 'react-native';
import { ClearButton } from '@/Components/ClearButton';
import { NavBarTextButton } from '@/Components/Header/NavBarTextButton';
import { useHeader } from '@/Components/Header/useHeader';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTexts } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme, useThemeStyle } from '@/Themes/ThemeContext';
import { usernameMaxLength } from '../AccountUtils';
import { editorStyles } from './editorStyles';
import { useProfileEditor } from './useProfileEditor';

export function EditNickname() {
  const t = useTexts();
  const { theme, style } = useTheme(styles);
  const { screen } = useThemeStyle(editorStyles);
  const { profile, isUpdating, save } = useProfileEditor((now) => !now.error);
  const [name, setName] = useState(profile?.name ?? '');
  /** Only who empties the field is held back. */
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
          save({ firstName: name });
        }}
      />
    ),
  });

  return (
    <View style={screen}>
      <View style={style.row}>
        <TextInput
          accessibilityLabel={t('editNicknameScreen')}
          style={style.input}
          value={name}
          placeholder={t('editNamePlaceholder')}
          placeholderTextColor={theme.colors.secondaryText2}
          maxLength={usernameMaxLength}
          onChangeText={change}
          autoCorrect={false}
          underlineColorAndroid="transparent"
        />
        {name !== '' && <ClearButton onPress={() => change('')} />}
      </View>
      <ToastContainer />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: {
    height: 44,
    flexDirection: 'row',
    paddingRight: 6,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  input: { ...style.p1, flex: 1, paddingLeft: Metrics.mediumSpace, paddingVertical: 0 },
}));
