/*
 * Shows the row of tabs at the bottom and opens the tab that the user presses. The bar gets the
 * focused index from outside and has no state of its own: a press only asks for navigation, and
 * the highlight moves when a new index comes in. Labels, account and red dot come from the store,
 * so the buttons update when these change.
 */
import { Image, Text, View } from 'react-native';
import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { LanguageActions } from '@/I18n/LanguageRedux';
import { useTranslate } from '@/I18n/translator';
import { BottomTabRoutes } from '@/Navigation/route';
import { useNavigation } from '@/Navigation/useNavigation';
import { systemFont } from '@/Platform/Display/font';
import { useDispatch, useSelector } from '@/Store/hooks';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme, useThemeStyle } from '@/Themes/ThemeContext';
import { tabs } from './tabs';

/**
 * `focusedIndex` counts in the order of `tabs`, so the caller must use the same order. Otherwise
 * the wrong button is highlighted.
 */
export function BottomTabBar({ focusedIndex }: { focusedIndex: number }) {
  const style = useThemeStyle(styles);
  return (
    <View role="tablist" style={style.row}>
      {tabs.map((tab, index) => (
        <TabButton key={tab.name} tab={tab} isFocused={index === focusedIndex} />
      ))}
    </View>
  );
}

type Props = { tab: (typeof tabs)[number]; isFocused: boolean };

function TabButton({ tab: { name, button }, isFocused }: Props) {
  const { theme, style } = useTheme(styles);
  // The tint colors both the icon and the label, and the icon set changes with the focus, too.
  // Both sets must have an image for every `button.name`.
  const tint = isFocused ? theme.colors.highlight : theme.colors.tabBarInactiveTint;
  const icons = isFocused ? Images.tabBarIconOn : Images.tabBarIcon;
  // Re-render when the language changes, because the label is translated.
  useTranslate();
  // `button.label` is a selector, so the text can depend on the state. A user who isn't logged in
  // sees another label on the last tab, for example.
  const label = useSelector(button.label);
  const handlePress = useTabPressHandler(name, button.pressAction);
  return (
    <Button
      label={label}
      accessibilityRole="tab"
      aria-selected={isFocused}
      onPress={handlePress}
      style={style.button}
      {...testProps(`bottomBar-${button.name}-${isFocused}-btn`)}
    >
      <Image source={icons[button.name]} tintColor={tint} style={ApplicationStyles.tabIcon} />
      <Text allowFontScaling={false} style={[style.label, { color: tint }]}>
        {label}
      </Text>
    </Button>
  );
}

/**
 * Returns the press handler of one tab. Account and red dot are read during render, so the handler
 * uses the values of the latest render.
 */
function useTabPressHandler(name: Props['tab']['name'], analyticsAction: string) {
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const accountId = useSelector(({ auth }) => getSsoAccountId(auth));
  const hasRedDot = useSelector(({ language }) => language.isRedDotMeEnabled);
  return () => {
    // Tracked before navigating, and also if the tab is already open. If two tabs are pressed
    // quickly, both presses are tracked, though only the last one navigates.
    Tracker.trackEvent(EVT_CATEGORY.TAB_BAR, analyticsAction, toGaPiwikData({ accountId }));
    // Opening this tab removes its red dot. The check for `hasRedDot` avoids an action on every
    // later press.
    if (name === BottomTabRoutes.Me && hasRedDot) dispatch(LanguageActions.setRedDotMeUnable());
    navigate(name);
  };
}

/**
 * The row and the label have fixed heights, which is why `TabButton` turns off font scaling: a
 * large system text size would not fit. The buttons share the width equally.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  row: {
    flexDirection: 'row',
    height: Metrics.tabBarHeight,
    borderTopWidth: Metrics.borderHeight,
    borderTopColor: colors.divider,
    backgroundColor: colors.foreground,
  },
  button: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  label: { ...systemFont, marginBottom: 4, fontSize: 12, lineHeight: 14, letterSpacing: 0.1 },
}));
