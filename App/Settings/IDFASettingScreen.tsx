/*
 * Asks the user to allow tracking, in one of two layouts chosen by `canRequest`. While the
 * permission can still be requested, two buttons offer to dismiss the screen or to continue to the
 * request. Otherwise a tutorial explains the system settings, and a round button over the cover
 * closes the screen. Every way out goes through `close`, which dispatches a `back` action for this
 * route.
 */
import { Image, ScrollView, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { useIsTraditionalChinese } from '@/I18n/useIsTraditionalChinese';
import { back } from '@/Navigation/actions';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedImage } from '@/Themes/ThemedImage';
import { ThemeImages } from '@/Themes/ThemeImages';
import { useTrackingPermission } from './useTrackingPermission';

/** Explains tracking, then opens the system prompt or shows how to allow tracking in the system settings. */
export function IDFASettingScreen() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const style = useThemeStyle(styles);
  // Selects the cover and tutorial images, which exist in two versions, so a new image needs both.
  const isTraditional = useIsTraditionalChinese();
  // The route key tells `back` which screen is meant.
  const { key } = useScreen();
  const { canRequest, request } = useTrackingPermission();

  const close = () => void dispatch(back(key));
  // Closes the screen only after the request has finished. The answer isn't read here, so allowing
  // and refusing tracking both end with the screen closed.
  const enable = async () => {
    await request();
    close();
  };

  return (
    <ScrollView style={style.screen} contentContainerStyle={style.content}>
      <Image
        source={isTraditional ? Images.idfaCoverHant : Images.idfaCover}
        style={ApplicationStyles.image.fullWidth16To9}
      />
      <Text style={style.title}>{t('idfa.title')}</Text>
      <Text style={style.text}>{t('idfa.description')}</Text>
      <View style={style.space} />
      {canRequest ? (
        <View style={style.buttons}>
          <ChoiceButton text={t('idfa.dismissButtonTitle')} onPress={close} />
          <ChoiceButton text={t('idfa.enableButtonTitle')} onPress={enable} isMain />
        </View>
      ) : (
        <>
          <ThemedImage
            source={isTraditional ? ThemeImages.idfaTutorialHant : ThemeImages.idfaTutorial}
            style={ApplicationStyles.image.fullWidth16To9}
          />
          <Text style={style.title}>{t('idfa.globalSettingTitle')}</Text>
          <Text style={[style.text, style.step]}>{t('idfa.globalSettingDescription1')}</Text>
          <Text style={[style.text, style.step]}>{t('idfa.globalSettingDescription2')}</Text>
          <Button label={t('close')} onPress={close} style={style.close}>
            <Image source={Images.icoCloseDim} style={style.cross} />
          </Button>
        </>
      )}
    </ScrollView>
  );
}

/**
 * `isMain` highlights the button that leads to the request. Without it, the button keeps the
 * neutral background.
 */
type ChoiceProps = { text: string; onPress: () => void; isMain?: boolean };

function ChoiceButton({ text, onPress, isMain }: ChoiceProps) {
  const style = useThemeStyle(styles);
  // `mainButton` comes last in the array because later styles win, and it replaces only the
  // background colour. When `isMain` is missing, the entry is undefined, which React Native
  // ignores.
  return (
    <Button label={text} onPress={onPress} style={[style.button, isMain && style.mainButton]}>
      <Text style={style.caption}>{text}</Text>
    </Button>
  );
}

const { mediumSpace, xlargeSpace, bottomSafeAreaPadding } = Metrics;
/**
 * Used for the content's padding and for the position of the close button. An absolutely
 * positioned view ignores its parent's padding, so the button has to add this offset itself to sit
 * `mediumSpace` below the top of the cover.
 */
const top = Metrics.statusBarHeight + Metrics.topSafeAreaPadding;

/**
 * `content` and `space` work together: the content fills at least the whole screen, and the spacer
 * takes the height left over, which pushes what follows to the bottom. On a small screen the
 * spacer shrinks to `mediumSpace` and the content scrolls. Two buttons of 45% leave a gap of 10%
 * between them. Each `borderRadius` is half the height, 20 of 40 and 16 of 32, which gives round
 * ends and a circle, so change both values together.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  content: { flexGrow: 1, paddingTop: top, paddingBottom: xlargeSpace + bottomSafeAreaPadding },
  title: { ...style.h1, margin: mediumSpace, fontSize: 20, textAlign: 'center' },
  text: { ...style.p1, marginHorizontal: mediumSpace, fontSize: 16 },
  step: { marginBottom: 8, textAlign: 'center' },
  space: { flexGrow: 1, minHeight: mediumSpace },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginHorizontal: mediumSpace,
  },
  button: {
    width: '45%',
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: colors.imageBackground,
  },
  mainButton: { backgroundColor: colors.highlight },
  caption: { ...style.h1, fontSize: 16 },
  close: {
    position: 'absolute',
    top: top + mediumSpace,
    left: mediumSpace,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
  cross: { width: 32, height: 32 },
}));
