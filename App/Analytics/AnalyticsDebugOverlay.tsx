/*
 * Shows debug messages from the tracker in a panel while the debug setting is on. Messages go from
 * `Tracker` through the store's `debugDialog` state and back into the panel.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { Metrics } from '@/Themes/Metrics';
import { DebugDialogActions } from './DebugDialogRedux';
import { Tracker } from './Tracker';

/** Shows testers the latest tracked events on top of every screen. */
export function AnalyticsDebugOverlay() {
  const isEnabled = useSelector((state) => state.app.showDebugDialog);
  return isEnabled ? <LatestEvents /> : null;
}

const MAX_MESSAGES = 8;

/**
 * A separate component, so its effect registers the message handler only while the overlay is
 * enabled.
 */
function LatestEvents() {
  const dispatch = useDispatch();
  // New messages are put first, so the panel's slice from the start keeps the latest eight.
  const messages = useSelector((state) => state.debugDialog.messages);
  useEffect(() => {
    Tracker.setAddDebugMessageHandler((newMessages) =>
      dispatch(DebugDialogActions.addDebugMessages(newMessages)),
    );
    // Unregisters the handler on unmount, so a hidden overlay no longer adds messages to the
    // store.
    return () => Tracker.setAddDebugMessageHandler(null);
  }, [dispatch]);
  return (
    <View style={styles.panel}>
      <Text style={styles.messages}>{messages.slice(0, MAX_MESSAGES).join('\n')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: Metrics.statusBarHeight + Metrics.topSafeAreaPadding,
    maxHeight: '40%',
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.75)',
    // Pass touches through to the app behind the panel.
    pointerEvents: 'none',
  },
  messages: { padding: 4, fontSize: 10, lineHeight: 14, color: Colors.white },
});
