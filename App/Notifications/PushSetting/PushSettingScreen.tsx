import { View } from 'react-native';
import { MenuRow } from '@/Components/MenuRow/MenuRow';
import { useTexts } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { usePushSwitch } from './usePushSwitch';

export function PushSettingScreen() {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const { isOn, change } = usePushSwitch();
  return (
    <View style={style.screen}>
      <MenuRow
        label={t('pushSettingSwitch')}
        rightComponent="switch"
        switchValue={isOn}
        onSwitchValueChange={change}
      />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, paddingTop: Metrics.listMarginTop, backgroundColor: colors.background },
}));
