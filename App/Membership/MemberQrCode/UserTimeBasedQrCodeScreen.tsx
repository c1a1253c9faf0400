/*
 * Shows the member's QR code with a countdown, and lets the member request a new code once the old
 * one has expired. Opening the screen clears the slice and requests a code. The response arrives
 * through the store, and the expiry hook combines it with the countdown and the network state. A
 * refresh also renews the subscription that reports what other members do with the code.
 */
import { useCallback, useLayoutEffect } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Countdown } from '@/Components/Text/Countdown';
import { testProps } from '@/Components/testProps';
import { useRetryOnReconnect } from '@/Components/useRetryOnReconnect';
import { useTranslate } from '@/I18n/translator';
import { useSelector, useStore } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';
import { WideButton } from '../WideButton';
import { UserTimeBasedQrCodeActions } from './UserTimeBasedQrCodeRedux';
import { useQrCodeExpiryState } from './useQrCodeExpiryState';
import { useTransactionSubscription } from './useTransactionSubscription';

const { userTimeBasedQrCodeReset, userTimeBasedQrCodeRequest } = UserTimeBasedQrCodeActions;

/** The member's QR code. Other members scan it to pay this member or to collect points. */
export function UserTimeBasedQrCodeScreen() {
  const t = useTranslate();
  const { dispatch } = useStore();
  const isConnected = useSelector(({ networkState }) => networkState.isConnected);
  const code = useSelector((state) => state.userTimeBasedQrCode);
  const { token, qrCodeDataUri, secToExpire, fetching, problem, errorMessage } = code;
  // The code counts as expired when the countdown ends and whenever the device is offline.
  // Reconnecting also expires it, even if the countdown had time left.
  const { isExpired, canRefresh, expire, disableRefresh } = useQrCodeExpiryState(code, isConnected);
  const resubscribe = useTransactionSubscription();

  // `load` must keep its identity between renders. The layout effect below depends on it and would
  // otherwise clear the code and request a new one again.
  const load = useCallback(() => void dispatch(userTimeBasedQrCodeRequest()), [dispatch]);
  useRetryOnReconnect({ isLoading: fetching, problem }, load);

  // Reset the code before the first paint. Otherwise the code from an earlier visit is visible for a moment.
  useLayoutEffect(() => {
    dispatch(userTimeBasedQrCodeReset());
    load();
  }, [dispatch, load]);

  const refresh = () => {
    // The request sets `problem` to null, so this call is enough to disable the button. It stays
    // disabled until the countdown ends, the connection returns or the request fails.
    disableRefresh();
    load();
    resubscribe();
  };

  // The order matters: being offline hides the other messages. Without an image the error text is
  // shown, which is empty during the first load. After a press on refresh `canRefresh` is false,
  // so the hint to refresh disappears while the faded old code waits for its replacement.
  const getStatusText = () => {
    if (!isConnected) return t('noNetworkConnection');
    if (!qrCodeDataUri) return errorMessage;
    return isExpired && canRefresh ? t('expiredQrCode') : '';
  };

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Text style={styles.tip}>{t('scanUserTimeBasedQrCodeTip')}</Text>
      <View style={styles.status}>
        {qrCodeDataUri && secToExpire !== null && !isExpired ? (
          <Countdown
            key={token}
            count={secToExpire}
            message="refreshQrCodeCountdownMessage"
            style={styles.statusText}
            onFinish={expire}
          />
        ) : (
          <Text allowFontScaling={false} style={styles.statusText}>
            {getStatusText()}
          </Text>
        )}
      </View>
      <Image
        source={qrCodeDataUri ? { uri: qrCodeDataUri } : undefined}
        accessibilityLabel={t('userTimeBasedQrCodeScreen')}
        style={[styles.code, isExpired && styles.expired]}
        {...testProps('user-time-based-qr-code')}
      />
      <WideButton
        text={t('refreshQrCode')}
        // The button is also enabled after an error, so that the user can retry.
        disabled={!canRefresh && !(problem !== null && isConnected)}
        onPress={refresh}
      />
    </ScrollView>
  );
}

/**
 * Leaves 15 on each side of the centered square. On a screen 390 wide the code is 360 by 360.
 */
const width = Metrics.screenWidth - 30;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#f3f5f6' },
  content: { alignItems: 'center', paddingBottom: 30 + Metrics.bottomSafeAreaPadding },
  tip: { ...CommonStyles.tip01Description, marginTop: 20, textAlign: 'center' },
  status: { minHeight: 20, marginTop: 15 },
  statusText: { ...CommonStyles.tip01Description, textAlign: 'center', color: Colors.orangeRed },
  code: { width, height: width, marginTop: 20 },
  expired: { opacity: 0.1 },
});
