/*
 * Shows the referral invitation with its point amounts, a share button and a hint about the phone
 * number. The amounts and the on/off switch come from the app config, while the link comes from
 * the session profile. The button therefore shows its loading state until a profile with a
 * referral is there, and an effect requests that profile or closes the screen. A press is handed
 * to `useInviteFriends()`, which either shares at once or opens an alert first.
 */
import { useEffect } from 'react';
import { Image, ScrollView, StyleSheet, Text } from 'react-native';
import { SessionActions } from '@/Account';
import { ShareButton } from '@/Components/Share/ShareButton';
import { formattedTextViewParser } from '@/Components/Text/FormattedTextUtils';
import { useTranslate } from '@/I18n/translator';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { useInviteFriends } from './useInviteFriends';

/** Lets members invite friends with a link that earns points for both. */
export function MemberReferral() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const inviteFriends = useInviteFriends();
  const { isMemberReferralEnable, referUserPointAmount, beingReferPointAmount } = useSelector(
    ({ app }) => app.appConfig.memberReferral,
  );
  const profile = useSelector(({ session }) => session.profile);
  // False without a profile as well as with a profile that has no referral. It switches the
  // button's `enabled`, spinner and blue colour together, so they can't contradict each other.
  const hasReferral = Boolean(profile?.referral);
  useAutoLoadReferralLink(isMemberReferralEnable);

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content} bounces={false}>
      <Image source={Images.invite} style={styles.image} />
      <Text style={CommonStyles.h1}>{t('referral.inviteTitle')}</Text>
      <Text style={CommonStyles.p1}>
        {formattedTextViewParser(
          t('referral.inviteDescription', {
            referUserPoint: referUserPointAmount,
            beingReferPoint: beingReferPointAmount,
          }),
          dispatch,
        )}
      </Text>
      <ShareButton
        label={t('inviteImmediately')}
        labelStyle={styles.buttonText}
        style={[styles.button, hasReferral && styles.ready]}
        enabled={hasReferral}
        isFetching={!hasReferral}
        loadingColor={Colors.white}
        onPress={inviteFriends}
        testPropsId="memberReferral-share-touch"
      />
      <Text style={styles.hint}>
        {formattedTextViewParser(
          t(profile?.phone ? 'phoneBindedReminder' : 'bindPhoneReminder'),
          dispatch,
        )}
      </Text>
    </ScrollView>
  );
}

/** Reloads the profile if its referral link is missing. Closes the screen if referrals are disabled. */
function useAutoLoadReferralLink(isEnabled: boolean) {
  const dispatch = useDispatch();
  const { key } = useScreen();
  // The comparison with null is strict. Without a profile it reads `undefined === null`, which is
  // false, so no reload is requested before there is a profile to update.
  const isReferralMissing = useSelector(({ session }) => session.profile?.referral === null);
  useEffect(() => {
    // The disabled case comes first, so a screen that is about to close doesn't request a profile.
    if (!isEnabled) dispatch(NavigationActions.closeWhenFocused(key));
    else if (isReferralMissing) dispatch(SessionActions.updateProfileRequest());
  }, [isEnabled, isReferralMissing, dispatch, key]);
}

/**
 * `ready` replaces only the two colours of `button`, so it must come after it in the style array.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.bgGrey },
  content: {
    alignItems: 'center',
    padding: Metrics.mediumSpace,
    paddingBottom: Metrics.mediumSpace + Metrics.bottomSafeAreaPadding,
    gap: Metrics.mediumSpace,
  },
  image: { width: 276, height: 200 },
  button: {
    width: 168,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.grey500,
    backgroundColor: Colors.grey400,
  },
  ready: { borderColor: Colors.blue500, backgroundColor: Colors.blue500 },
  buttonText: { ...CommonStyles.p2, color: Colors.white },
  hint: { ...CommonStyles.p3Dim, width: '100%' },
});
