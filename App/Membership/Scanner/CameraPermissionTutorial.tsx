/*
 * Shows instructions for allowing access to the camera or the photos, each step as a text with a
 * picture. The platform selects the list of steps, and on iOS `type` selects how the list ends.
 * The component doesn't request a permission or open the settings itself; its button only calls
 * the handler it was given.
 */
import { Fragment } from 'react';
import {
  Image,
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { os } from '@/Platform/os';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { WideButton } from '../WideButton';

/**
 * The order is the order on the screen. The text key also serves as the React key, so it must be
 * unique within a list.
 */
type Steps = readonly (readonly [text: PlainTextKey, image: BundledImage])[];

/**
 * The keys define the accepted values of `type`. A new key also needs an entry in `lastIosSteps`,
 * which the compiler enforces.
 */
const titles = {
  camera: 'cameraPermissionPleaseAllow',
  album: 'ugcAlbumPermissionPleaseAllow',
} as const;

/**
 * Doesn't depend on `type`, which changes only the title on Android.
 */
const androidSteps: Steps = [
  ['cameraPermissionAndroidStep1', Images.cameraTutorialAndroid1],
  ['cameraPermissionAndroidStep2', Images.cameraTutorialAndroid2],
  ['cameraPermissionAndroidStep3', Images.cameraTutorialAndroid3],
];

/**
 * The steps that the camera and the album have in common.
 */
const firstIosSteps: Steps = [
  ['cameraPermissionIosStep1', Images.cameraTutorialIos1],
  ['cameraPermissionIosStep2', Images.cameraTutorialIos2],
];
const lastIosSteps: Record<keyof typeof titles, Steps> = {
  camera: [
    ['cameraPermissionIosStep3', Images.cameraTutorialIos3],
    ['cameraPermissionIosStep4', Images.cameraTutorialIos4],
  ],
  album: [
    ['ugcAlbumPermissionIosStep3', Images.albumTutorialIos3],
    ['ugcAlbumPermissionIosStep4', Images.albumTutorialIos4],
  ],
};

type Props = {
  type?: keyof typeof titles;
  /**
   * Applied after the page style, so it can override the padding or the background.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * Called only on iOS, because the button isn't rendered on other platforms.
   */
  onGoToSettingButtonPressed: () => void;
};

/**
 * Explains how to allow access to the camera or photos. On iOS, a button opens the app's page in the system settings.
 */
export function CameraPermissionTutorial({
  type = 'camera',
  style: containerStyle,
  onGoToSettingButtonPressed,
}: Props) {
  const t = useTranslate();
  // On iOS, 'album' gives the two common steps followed by the two album steps, four in all.
  const steps = os === 'ios' ? [...firstIosSteps, ...lastIosSteps[type]] : androidSteps;
  return (
    <View style={[styles.page, containerStyle]}>
      <ScrollView contentContainerStyle={styles.content}>
        <Text allowFontScaling={false} style={styles.title}>
          {t(titles[type])}
        </Text>
        {steps.map(([text, image]) => (
          <Fragment key={text}>
            <Text allowFontScaling={false} style={styles.step}>
              {t(text)}
            </Text>
            <Image source={image} resizeMode="contain" style={styles.image} />
          </Fragment>
        ))}
        {os === 'ios' && (
          <WideButton
            text={t('cameraPermissionGoToSettings')}
            onPress={onGoToSettingButtonPressed}
          />
        )}
      </ScrollView>
    </View>
  );
}

/**
 * Read once when the module loads, so the widths below don't follow a later change of the screen
 * size.
 */
const { screenWidth, topSafeAreaPadding, bottomSafeAreaPadding } = Metrics;

/**
 * The widths leave equal margins, because the content is centred. On a screen 390 wide, a step
 * text is 330 wide with 30 on each side, and an image is 360 wide with 15 on each side.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    paddingTop: topSafeAreaPadding,
    paddingBottom: bottomSafeAreaPadding,
    backgroundColor: Colors.white,
  },
  content: { alignItems: 'center', paddingBottom: 16 },
  title: {
    ...getTypefaceStyle('PingFangHK-Regular'),
    marginTop: 20,
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
    color: Colors.steel2,
  },
  step: {
    ...getTypefaceStyle('PingFangHK-Medium'),
    width: screenWidth - 60,
    marginTop: 20,
    fontSize: 23,
    lineHeight: 32,
    letterSpacing: 1,
    textAlign: 'center',
    color: Colors.black1,
  },
  image: { width: screenWidth - 30, marginTop: 10 },
});
