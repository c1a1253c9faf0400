/*
 * Lets the member enter a number of points to collect or pay, then opens the matching scanner with
 * that amount. Both exported screens share one component, and `transfers[kind]` supplies the
 * scanner route. The component owns the typed text and the list of earlier amounts, while
 * `PointAmountForm` displays them and reports input back.
 */
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTranslate } from '@/I18n/translator';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useNavigation } from '@/Navigation/useNavigation';
import { showAlert } from '@/Platform/Dialogs/alert';
import { Colors } from '@/Themes/Colors';
import { Metrics } from '@/Themes/Metrics';
import { normalizeAmountInput, parseAmount } from './amount';
import { PointAmountForm } from './PointAmountForm';
import { PointHistoryStore } from './PointHistoryStore';
import { type TransferKind, transfers } from './transfers';

export const CollectPointScreen = () => <AmountScreen kind="collect" />;
export const PayPointScreen = () => <AmountScreen kind="pay" />;

function AmountScreen({ kind }: { kind: TransferKind }) {
  const { scannerRoute } = transfers[kind];
  const t = useTranslate();
  const { navigate } = useNavigation();
  const isFocused = useIsScreenFocused();
  const [text, setText] = useState('');
  // Derived from the text on every render, so the two can't disagree; null means that the text is
  // not a valid amount.
  const amount = parseAmount(text);
  const [historyArray, setHistoryArray] = useState<readonly string[]>([]);

  // Reload the history whenever the screen is focused, because the user may have confirmed another amount.
  useEffect(() => {
    if (isFocused) void PointHistoryStore.loadPointHistory(kind).then(setHistoryArray);
  }, [isFocused, kind]);

  const handleConfirmPress = () => {
    Keyboard.dismiss();
    // The disabled button is not enough, because submitting from the keyboard calls this handler
    // too.
    if (amount === null) return;
    // Saves the parsed number instead of the typed text, so that the duplicate check in the store
    // compares uniform strings.
    PointHistoryStore.savePointHistory(kind, String(amount));
    navigate(scannerRoute, { amount });
  };

  const handleClearHistory = () =>
    showAlert({
      message: t('cleanAllPointHistory'),
      isDismissable: true,
      buttons: [
        { text: t('cancel'), style: 'cancel' },
        {
          text: t('confirm'),
          onPress: () => {
            PointHistoryStore.clearPointHistory(kind);
            // Clearing the storage is queued and reports nothing back, so the displayed list is
            // emptied here.
            setHistoryArray([]);
          },
        },
      ],
    });

  return (
    <View style={styles.screen}>
      <PointAmountForm
        value={text}
        onChangeText={(typed) => setText((previous) => normalizeAmountInput(typed, previous))}
        onPress={handleConfirmPress}
        isAmountValid={amount !== null}
        historyArray={historyArray}
        onClearButtonPress={handleClearHistory}
      />
      <ToastContainer />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: Colors.bgGrey,
  },
});
