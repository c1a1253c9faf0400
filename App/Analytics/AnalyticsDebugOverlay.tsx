import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { Metrics } from '@/Themes/Metrics';
import { DebugDialogActions } from './DebugDialogRedux';
import { Tracker } from './Tracker';

/** Shows testers what is tracked, over every screen, while the debug dialog is on. */
export function AnalyticsDebugOverlay() {
  const isOn = useSelector((state) => state.app.showDebugDialog);
  return isOn ? <NewestEvents /> : null;
}

const SHOWN = 8;

function NewestEvents() {
  const dispatch = useDispatch();
  const messages = useSelector((state) => state.debugDialog.messages);
  useEffect(() => {
    Tracker.setAddDebugMessageHandler((added) =>
      dispatch(DebugDialogActions.addDebugMessages(added)),
    );
    return () => Tracker.setAddDebugMessageHandler(null);
  }, [dispatch]);
  return (
    <View style={styles.panel}>
      <Text style={styles.messages}>{messages.slice(0, SHOWN).join('\n')}</Text>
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
    // The app below stays usable.
    pointerEvents: 'none',
  },
  messages: { padding: 4, fontSize: 10, lineHeight: 14, color: Colors.white },
});
