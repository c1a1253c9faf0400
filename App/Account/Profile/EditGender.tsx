import { useState } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { MenuRow } from '@/Components/MenuRow/MenuRow';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTexts } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import { editorStyles } from './editorStyles';
import { GenderOptions } from './GenderOptions';
import { useProfileEditor } from './useProfileEditor';

/** A choice is saved at once. */
export function EditGender() {
  const t = useTexts();
  const style = useThemeStyle(editorStyles);
  const [selectedGender, setSelectedGender] = useState<number>();
  const { profile, isUpdating, save } = useProfileEditor(
    (now, before) => now.profile?.gender !== before.profile?.gender,
  );

  const markOf = (gender: number) => {
    if (isUpdating) {
      return gender === selectedGender ? <ActivityIndicator color={Colors.vx_orange} /> : 'none';
    }
    if (gender !== profile?.gender) return 'none';
    return (
      <ThemedTintImage
        source={Images.icoCheckmark}
        style={style.mark}
        tintColorMapping={({ colors }) => colors.highlight}
      />
    );
  };

  return (
    <View style={style.screen}>
      <ScrollView>
        {GenderOptions.map(({ value, label }) => (
          <MenuRow
            key={value}
            label={t(label)}
            rightComponent={markOf(value)}
            onPressRow={() => {
              if (value === profile?.gender) return;
              setSelectedGender(value);
              save({ gender: value });
            }}
          />
        ))}
      </ScrollView>
      <ToastContainer />
    </View>
  );
}
