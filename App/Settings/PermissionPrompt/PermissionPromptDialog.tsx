/*
 * Renders the card that explains a blocked permission, with one button to dismiss it and one to
 * open the system settings. Opening the settings doesn't close the card. Instead, the permission
 * is read again each time the app becomes active, and `onClose` is called once it is granted.
 */
import { useEffect, useEffectEvent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { onAppStateChange } from '@/Platform/appState';
import { goToSetting } from '@/Platform/device';
import type { Permission } from '@/Platform/Permissions/permissions';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';
import { checkPermission } from '../PermissionService';
import type { PermissionInfo } from './PermissionInfo';

type Props = {
  permission: Permission;
  info: PermissionInfo;
  /** Called when the user dismisses the dialog or has granted the permission. */
  onClose: () => void;
};

/** Explains a permission and opens the system settings. */
export function PermissionPromptDialog({ permission, info, onClose }: Props) {
  const t = useTranslate();
  const checkAgain = useEffectEvent(async () => {
    // `checkPermission` returns `error` instead of throwing, so a failed read leaves the dialog
    // open, just like a permission that is still missing.
    if ((await checkPermission(permission)) === 'granted') onClose();
  });
  // The result of `onAppStateChange` is returned as the cleanup of the effect. The effect event
  // calls the current `onClose`, although the effect runs only on mount.
  useEffect(() => onAppStateChange((state) => state === 'active' && checkAgain()), []);

  return (
    <View style={styles.card}>
      <Image source={info.image} style={styles.icon} />
      <Text allowFontScaling={false} style={styles.title}>
        {t(info.i18nTitle)}
      </Text>
      <Text allowFontScaling={false} style={styles.description}>
        {t(info.i18nDescription)}
      </Text>
      <View style={styles.buttons}>
        <ChoiceButton text={t('permission.prompt.dismiss')} onPress={onClose} />
        <ChoiceButton text={t('permission.prompt.confirm')} onPress={goToSetting} isMain />
      </View>
    </View>
  );
}

type ChoiceProps = { text: string; onPress: () => void; isMain?: boolean };

/**
 * The main styles come last in the arrays and override the base ones: white text on a filled
 * button instead of blue text inside a border.
 */
const ChoiceButton = ({ text, onPress, isMain }: ChoiceProps) => (
  <Button label={text} onPress={onPress} style={[styles.button, isMain && styles.mainButton]}>
    <Text allowFontScaling={false} style={[styles.choice, isMain && styles.mainChoice]}>
      {text}
    </Text>
  </Button>
);

const { screenWidth, mediumSpace, xxsmallSpace, largeSpace, xlargeSpace, xlargeIconDimen } =
  Metrics;

/**
 * The card is fixed to the bottom edge, and its bottom padding keeps the buttons above the safe
 * area. Each button gets half of the screen width that is left after the card's two side paddings
 * and `xxsmallSpace`.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    alignItems: 'center',
    paddingTop: largeSpace,
    paddingHorizontal: mediumSpace,
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: Colors.white,
  },
  icon: { width: xlargeIconDimen, height: xlargeIconDimen, marginBottom: mediumSpace },
  title: { ...CommonStyles.h1, textAlign: 'center' },
  description: { ...CommonStyles.p1, marginTop: xxsmallSpace, textAlign: 'center' },
  buttons: { flexDirection: 'row', marginVertical: xlargeSpace },
  button: {
    width: (screenWidth - 2 * mediumSpace - xxsmallSpace) / 2,
    height: 40,
    marginHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 2,
    borderColor: Colors.blue600,
  },
  mainButton: { backgroundColor: Colors.blue600 },
  choice: { ...CommonStyles.p1, color: Colors.blue600 },
  mainChoice: { color: Colors.white },
});
