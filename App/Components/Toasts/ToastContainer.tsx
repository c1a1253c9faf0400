/*
 * Connects three toasts to the store: the offline notice, the current message and the hint about
 * quitting. Each `ToastrView` receives a display state, and its `animatedCallback` dispatches the
 * state it has reached, which the store then passes back down. The timing of how long a toast
 * stays is not handled here.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { ToastrActions } from './ToastrRedux';
import { ToastrView } from './ToastrView';

type Props = {
  /** Hides the toast that is shown while the phone is offline, for example because it would cover text. */
  hidesOfflineToast?: boolean;
};

/** Shows toasts at the bottom of its parent view, which must end above the system's navigation bar. */
export function ToastContainer({ hidesOfflineToast = false }: Props) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { currentMessage, networkToastState, quitAppToastState } = useSelector(
    (state) => state.toastr,
  );
  // `message` is missing until the first toast, hence the fallbacks below. Reports send it back
  // along with the state, because the reducer uses its id to reject reports about an earlier
  // toast.
  const { displayState, message } = currentMessage;
  return (
    <View style={styles.strip}>
      <ToastrView
        message={t('networkIssue')}
        toastrStyle="normal"
        displayState={hidesOfflineToast ? 'HIDE' : networkToastState}
        animatedCallback={(reached) => dispatch(ToastrActions.updateNetworkToastState(reached))}
      />
      <ToastrView
        message={message?.title ?? ''}
        toastrStyle={message?.toastrType === 'ERROR' ? 'normal' : 'highlight'}
        displayState={displayState}
        onPress={() => {
          // A tap counts only while the toast is in place; during sliding it is ignored.
          if (displayState !== 'SHOW') return;
          dispatch(ToastrActions.updateCurrentMessage({ displayState: 'OUT', message }));
        }}
        animatedCallback={(reached) =>
          dispatch(ToastrActions.updateCurrentMessage({ displayState: reached, message }))
        }
      />
      <ToastrView
        message={t('tapBackAgainToQuitApp')}
        toastrStyle="highlight"
        displayState={quitAppToastState}
        animatedCallback={(reached) => dispatch(ToastrActions.updateQuitAppToastState(reached))}
      />
    </View>
  );
}

/**
 * With `box-none` the strip itself lets touches through to the content beneath, while the toasts
 * in it can still be pressed.
 */
const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: Metrics.toastHeight,
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
});
