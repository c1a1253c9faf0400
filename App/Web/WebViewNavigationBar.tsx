/*
 * Renders a row of icon buttons and hands each press to the parent, which does the actual
 * navigation. The bar keeps no state of its own: the two flags from the parent choose the icons
 * and disable the buttons. A flexible space between the buttons pushes the browser button to the
 * far end.
 */
import { type ImageProps, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedTintImage } from '@/Themes/ThemedImage';

type Props = {
  /**
   * The parent must update both flags when the history of the page changes, as the bar can't read
   * it.
   */
  canGoBack: boolean;
  canGoForward: boolean;
  onBackButtonPressed: () => void;
  onForwardButtonPressed: () => void;
  onSafariButtonPressed: () => void;
};

const icons = Images.webViewNavigationBar;

/** iOS: a bar below untrusted pages, with buttons that go back, go forward and open the page in the browser. */
export function WebViewNavigationBar({ canGoBack, canGoForward, ...callbacks }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  return (
    <View style={style.bar}>
      <BarButton
        label={t('screenReader.back')}
        icon={canGoBack ? icons.icoBackIosDefault : icons.icoBackIosDim}
        disabled={!canGoBack}
        onPress={callbacks.onBackButtonPressed}
      />
      <BarButton
        label={t('screenReader.forward')}
        icon={canGoForward ? icons.icoForwardIosDefault : icons.icoFowardIosDim}
        disabled={!canGoForward}
        onPress={callbacks.onForwardButtonPressed}
      />
      <View style={style.space} />
      <BarButton
        label={t('shareDialog.browser')}
        icon={icons.icoSafariIosDefault}
        onPress={callbacks.onSafariButtonPressed}
      />
    </View>
  );
}

type ButtonProps = {
  /**
   * The text for screen readers, as the button shows only an icon.
   */
  label: string;
  icon: ImageProps['source'];
  disabled?: boolean;
  onPress: () => void;
};

/**
 * The tint is the same for enabled and disabled buttons, so the difference must come from the icon
 * that the bar picks.
 */
function BarButton({ label, icon, disabled, onPress }: ButtonProps) {
  const style = useThemeStyle(styles);
  return (
    <Button label={label} disabled={disabled} onPress={onPress} style={style.button}>
      <ThemedTintImage
        source={icon}
        style={style.icon}
        tintColorMapping={({ colors }) => colors.primaryText}
      />
    </Button>
  );
}

/**
 * `forwardButtonMarginLeft` is used as the width of each button, not as a margin.
 */
const { navBarHeight, spaceHorizontal, forwardButtonMarginLeft } = Metrics.webViewNavigationBar;

/**
 * The safe area is added to the height and again as padding, so the buttons keep the full
 * `navBarHeight` above it. If that were 44 and the safe area 34, the bar would be 78 high, with 44
 * left for the buttons.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  bar: {
    flexDirection: 'row',
    height: navBarHeight + Metrics.bottomSafeAreaPadding,
    paddingHorizontal: spaceHorizontal,
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.foreground,
  },
  button: { width: forwardButtonMarginLeft, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 24, height: 24, resizeMode: 'contain' },
  space: { flex: 1 },
}));
