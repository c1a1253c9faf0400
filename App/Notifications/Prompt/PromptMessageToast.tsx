/*
 * Draws the card and animates only its opacity; the sliding and the removal happen in the
 * components around it. Tapping a button first reports to the parent, which starts the slide-out,
 * and then sets isClosing, which starts the fade-out. Both animations get the same duration, so
 * they run side by side. A message that closes automatically never sets isClosing and slides out
 * without fading.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, Text, TouchableWithoutFeedback, View } from 'react-native';
import { Button } from '@/Components/Button';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Metrics } from '@/Themes/Metrics';

/**
 * The callbacks only report taps. The card fades by itself, but the parent must close the message.
 */
type Props = {
  /** If true, the message closes automatically, so its card has no buttons. */
  autoDismiss: boolean;
  icon?: string;
  message: string;
  /**
   * Adds the link button, but only if autoDismiss is false.
   */
  url?: string;
  slideDuration: number;
  onPressBody: () => void;
  /** `text` is the label of the button. */
  onPressClose: (text: string) => void;
  onPressLink: (text: string) => void;
};

/** The card of a prompt message. Fades in when it is mounted, and out when the user taps a button. */
export function PromptMessageToast(props: Props) {
  const { autoDismiss, icon, message, url, slideDuration: duration } = props;
  const t = useTranslate();
  // The lazy initial state creates the animated value once, so later renders continue the same
  // fade.
  const [opacity] = useState(() => new Animated.Value(0));
  const [isClosing, setIsClosing] = useState(false);
  // Runs on mount to fade in from 0 to 1, and again when isClosing changes to fade out from the
  // current opacity.
  useEffect(() => {
    const fade = Animated.timing(opacity, {
      toValue: isClosing ? 0 : 1,
      duration,
      ...nativeDriver,
    });
    fade.start();
    // Stops the running fade before the next one starts or the card unmounts, so two animations
    // don't drive the same value.
    return () => fade.stop();
  }, [isClosing, opacity, duration]);

  // Both buttons share isClosing, so after a tap on one, neither accepts another tap during the
  // fade-out and no second click is tracked. With two buttons of at least 40 and a separator of 1,
  // the column is 81 high, which is the minimum height of the card.
  const renderButton = (text: string, color: string, onPress: (text: string) => void) => (
    <Button
      label={text}
      disabled={isClosing}
      style={styles.button}
      onPress={() => {
        onPress(text);
        setIsClosing(true);
      }}
    >
      <Text style={[styles.buttonText, { color }]}>{text}</Text>
    </Button>
  );
  // A tap on a button is handled by the button and doesn't reach onPressBody, so it isn't counted
  // as a click on the body too.
  return (
    <Animated.View style={[styles.insets, { opacity }]}>
      <TouchableWithoutFeedback accessible={false} onPress={props.onPressBody}>
        <View accessibilityLiveRegion="polite" style={styles.card}>
          {!!icon && (
            <RemoteImage source={{ uri: icon }} resizeMode="contain" style={styles.icon} />
          )}
          <Text numberOfLines={2} style={styles.message}>
            {message}
          </Text>
          {!autoDismiss && (
            <View style={styles.buttons}>
              {renderButton(
                t('promptMessage.toast.closeButtonText'),
                Colors.grey100,
                props.onPressClose,
              )}
              {!!url && <View style={styles.separator} />}
              {!!url &&
                renderButton(
                  t('promptMessage.toast.linkButtonText'),
                  Colors.blue600,
                  props.onPressLink,
                )}
            </View>
          )}
        </View>
      </TouchableWithoutFeedback>
    </Animated.View>
  );
}

// The card is white in dark mode too.
const styles = StyleSheet.create({
  insets: {
    paddingHorizontal: Metrics.xxsmallSpace,
    paddingVertical: Metrics.smallSpace,
    pointerEvents: 'box-none',
  },
  card: {
    flexDirection: 'row',
    // The height of a card with two buttons. All cards have at least this height, so that a new card covers the
    // previous one.
    minHeight: 81,
    paddingLeft: Metrics.mediumSpace,
    borderRadius: 4,
    backgroundColor: Colors.white,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
  },
  icon: { width: 40, height: 40, marginVertical: 20, marginRight: Metrics.smallSpace },
  message: {
    ...getTypefaceStyle('PingFangSC-Regular'),
    flex: 1,
    alignSelf: 'center',
    margin: Metrics.mediumSpace,
    marginLeft: 0,
    fontSize: 14,
    lineHeight: 24,
    color: Colors.grey100,
  },
  buttons: { width: 65, borderLeftWidth: 1, borderColor: Colors.grey600 },
  separator: { height: 1, backgroundColor: Colors.grey600 },
  button: { flex: 1, minHeight: 40, justifyContent: 'center' },
  buttonText: {
    ...getTypefaceStyle('PingFangHK-Regular'),
    fontSize: 12,
    lineHeight: 24,
    textAlign: 'center',
  },
});
