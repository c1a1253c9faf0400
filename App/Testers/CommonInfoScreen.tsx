/*
 * Takes the value from the `displayData` route parameter and reports the outcome of a copy, as a
 * toast on success or as a log entry on failure.
 */
import { StyleSheet, Text } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { useScreen } from '@/Navigation/useNavigation';
import { copyText } from '@/Platform/clipboard';
import { logError } from '@/Platform/log';
import { Colors } from '@/Themes/Colors';
import { TesterScreen } from './TesterScreen';
import { useSuccessToast } from './useSuccessToast';

/** Shows a single value, such as a device ID. A tap copies the value. */
export function CommonInfoScreen() {
  const t = useTranslate();
  const showSuccess = useSuccessToast();
  const { params } = useScreen<'CommonInfoScreen'>();
  // Missing parameters and a missing value both end up as an empty string, so the text and the
  // copy always have a string to work with.
  const { displayData = '' } = params ?? {};
  // The error handler is the second argument of `then`, so it covers a rejected copy but not an
  // error thrown by `showSuccess`.
  const copy = () =>
    copyText(displayData).then(
      () => showSuccess('debug.debugScreenCopySuccess'),
      (error) => logError('copying a value', error),
    );
  return (
    <TesterScreen>
      <Text selectable role="button" onPress={copy} style={styles.value}>
        {displayData}
      </Text>
      <Text style={styles.remark}>{t('debug.debugScreenRemark')}</Text>
    </TesterScreen>
  );
}

const styles = StyleSheet.create({
  value: {
    minHeight: 40,
    padding: 10,
    textAlign: 'center',
    color: Colors.black1,
    backgroundColor: Colors.grey600,
  },
  remark: { marginTop: 10, textAlign: 'center', color: Colors.black1 },
});
