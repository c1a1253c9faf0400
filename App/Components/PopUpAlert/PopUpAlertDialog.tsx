/*
 * Shows the alert that the `popUpAlert` state describes and turns presses into callbacks, actions
 * and analytics events. The store holds all content, so closing means resetting that state, and
 * the open flag then drives `ModalBox`. Several instances may be mounted at once: they read the
 * same state, and the focused sheet decides which of them is visible. A button's action and its
 * event wait until the closing animation is over.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { Image, ScrollView, Text, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { useTranslate } from '@/I18n/translator';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Fonts } from '@/Themes/Fonts';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { Button } from '../Button';
import { getFocusedSheet } from '../getFocusedSheet';
import { RemoteImage } from '../Images/RemoteImage';
import { MODAL_ANIMATION, ModalBox } from '../ModalBox';
import { testProps } from '../testProps';
import { type AlertButton, type AlertTracking, PopUpAlertActions } from './PopUpAlertRedux';

/** Renders the app's alert. On iOS, a sheet would cover the alert, so sheets render their own with `isOnSheet`. */
export function PopUpAlertDialog({ isOnSheet = false }) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const style = useThemeStyle(styles);
  const alert = useSelector((state) => state.popUpAlert);
  // Without a focused sheet the comparison is `false === isOnSheet`, so the instance outside the
  // sheets shows the alert. With one it is `true === isOnSheet`, and the instance on the sheet
  // takes over.
  const isOnThisLayer = useSelector((state) => (getFocusedSheet(state) !== null) === isOnSheet);
  const { isOpen, largeMessage, message, icon, isLargeImage, negativeText, positiveText } = alert;
  const imageProps = {
    resizeMode: 'stretch',
    style: isLargeImage ? style.largeImage : style.icon,
  } as const;
  const close = () => dispatch(PopUpAlertActions.closePopUpAlert());

  // Shared by the back button and the cross. A `cancelable` of null counts as false. A press
  // outside calls `close` directly: it depends on `canCancelOutside` alone and sends no cancel
  // event.
  const cancel = () => {
    if (!alert.cancelable) return;
    trackAlertEvent(alert.onCancelEventTrackParams);
    close();
  };

  // A button without a definition (null) still closes the alert. `func` runs before `close`, which
  // resets the whole state, so an alert that `func` opens synchronously would be closed at once.
  // Open a follow-up alert through `action` instead, which is dispatched later.
  const press = (button: AlertButton | null) => {
    button?.func?.();
    close();
    // The closure keeps `button`, so the reset state or another alert opened meanwhile doesn't
    // change what is dispatched here.
    setTimeout(() => {
      if (button?.action) dispatch(button.action);
      trackAlertEvent(button?.eventTrackParams);
    }, MODAL_ANIMATION + 100);
  };

  // An effect event reads the latest tracking data without being a dependency, so changing the
  // data of an open alert doesn't report it again.
  const trackShow = useEffectEvent(() => trackAlertEvent(alert.onShowEventTrackParams));
  // Starts with the current value, so an instance that mounts while an alert is open doesn't count
  // it as newly opened.
  const wasOpen = useRef(isOpen);
  useEffect(() => {
    // Only the change from closed to open counts. The instance outside the sheets reports it even
    // if a sheet shows the alert, so instances on sheets must stay silent or the event would be
    // sent twice.
    if (isOpen && !wasOpen.current && !isOnSheet) trackShow();
    wasOpen.current = isOpen;
  }, [isOpen, isOnSheet]);

  // A string `icon` is loaded as a URL, anything else is drawn as a bundled image. The `!!`
  // matters for empty texts: a bare '' would otherwise end up as a child of a `View`, outside any
  // `Text`. The positive button is there even without a text, and a null text gives it the
  // translated label for closing.
  return (
    <ModalBox
      isOpen={isOpen && isOnThisLayer}
      onBack={cancel}
      onPressOutside={alert.canCancelOutside ? close : undefined}
    >
      <View style={style.modal}>
        <View style={style.imgBox}>
          {typeof icon === 'string' ? (
            <RemoteImage source={{ uri: icon }} {...imageProps} />
          ) : (
            <Image source={icon ?? undefined} {...imageProps} />
          )}
        </View>
        <ScrollView style={style.messageArea} contentContainerStyle={style.messageContainer}>
          {!!largeMessage && (
            <Text allowFontScaling={false} style={style.largeMessage}>
              {largeMessage}
            </Text>
          )}
          {!!message && (
            <Text allowFontScaling={false} style={style.message}>
              {message}
            </Text>
          )}
        </ScrollView>
        <View style={style.btnContainer}>
          {!!negativeText && (
            <>
              <Button
                label={negativeText}
                activeOpacity={1}
                style={style.btnView}
                onPress={() => press(alert.onPressNegative)}
                {...testProps(`${alert.alertName}-negative-button`)}
              >
                <Text allowFontScaling={false} style={style.btnTextNegative}>
                  {negativeText}
                </Text>
              </Button>
              <View style={style.btnDivider} />
            </>
          )}
          <Button
            label={positiveText ?? t('close')}
            activeOpacity={1}
            style={style.btnView}
            onPress={() => press(alert.onPressPositive)}
            {...testProps(`${alert.alertName}-positive-button`)}
          >
            <Text allowFontScaling={false} style={style.btnTextPositive}>
              {positiveText}
            </Text>
          </Button>
        </View>
        {alert.cancelable && (
          <Button
            label={t('close')}
            activeOpacity={1}
            style={style.btnCross}
            onPress={cancel}
            {...testProps(`${alert.alertName}-close-button`)}
          >
            <Image source={Images.icoCloseDim} style={style.cross} />
          </Button>
        )}
      </View>
    </ModalBox>
  );
}

/**
 * Sends nothing if the tracking data or its event name is missing or empty. The parameters are
 * passed on as they are, even if undefined.
 */
function trackAlertEvent(tracking: AlertTracking | null | undefined) {
  if (tracking?.event) Tracker.fire(tracking.event, tracking.eventParams);
}

const cross = { width: Metrics.smallIconDimen, height: Metrics.smallIconDimen };

/**
 * These limit the height of the alert. They are subtracted twice to leave equal room above and
 * below: if the three bars and paddings added up to 100 on a screen of 800, the alert could be 600
 * high.
 */
const { screenHeight, tabBarHeight, statusBarHeight, topSafeAreaPadding } = Metrics;

/** Browsers only wrap long URLs if the text has a maximum width. */
const textWidth = { maxWidth: 260 };

/**
 * Shrinking is weighted by size times `flexShrink`. If 50 is lacking with an image box of 200 and
 * a text of 300, the weights are 200 and 30000, so the text gives up nearly all of it until it
 * reaches its minimum height.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  modal: {
    width: 300,
    alignItems: 'center',
    // Limits the alert to the screen height. A long text scrolls.
    flexShrink: 1,
    maxHeight: screenHeight - 2 * (tabBarHeight + statusBarHeight + topSafeAreaPadding),
    marginBottom: tabBarHeight,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: colors.foreground2,
  },
  btnCross: { position: 'absolute', top: 8, right: 8 },
  cross,
  imgBox: { flexShrink: 1, overflow: 'hidden' },
  icon: { width: 160, height: 160, marginTop: 40 },
  largeImage: { width: 300, height: 221 },
  // In a low browser window, the text shrinks to this height first. Then the image shrinks.
  messageArea: { flexGrow: 0, flexShrink: 100, minHeight: 60 },
  messageContainer: { alignItems: 'center', padding: 20 },
  largeMessage: {
    ...getTypefaceStyle('PingFangHK-Regular'),
    ...textWidth,
    fontSize: Fonts.size.h2,
    fontWeight: 'bold',
    textAlign: 'justify',
    color: colors.highlight,
  },
  message: { ...style.p2, ...textWidth, textAlign: 'center' },
  btnContainer: {
    width: '100%',
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: 1,
    borderColor: colors.divider,
  },
  btnView: { flex: 1, height: '100%', justifyContent: 'center' },
  btnDivider: { width: 1, height: '100%', backgroundColor: colors.divider },
  btnTextNegative: { ...style.p1, textAlign: 'center', color: colors.secondaryText2 },
  btnTextPositive: { ...style.p1, textAlign: 'center', color: colors.highlight },
}));
