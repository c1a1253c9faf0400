import { useEffect } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { TryAgain } from '@/Components/TryAgain';
import { t } from '@/I18n/translator';
import { useStore } from '@/Store/hooks';

type Props = {
  style: StyleProp<ViewStyle>;
  /** Missing where there is no page to load. */
  onTryAgain?: () => void;
};

/** Stands in the place of a page that can't be loaded. */
export function FailedPage({ style, onTryAgain }: Props) {
  const { dispatch, getState } = useStore();
  useEffect(() => {
    // A phone that is offline says so already.
    if (getState().toastr.networkToastState !== 'HIDE') return;
    dispatch(ToastrActions.addToast(t('errorHappenRetry'), 'ERROR'));
  }, [dispatch, getState]);
  return (
    <View style={style}>
      {onTryAgain && <TryAgain reason="networkIssue" onPress={onTryAgain} />}
      <ToastContainer />
    </View>
  );
}
