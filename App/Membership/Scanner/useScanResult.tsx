import { useLayoutEffect } from 'react';
import { useCloseScreenAfterSignOut } from '@/Account';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { useBackButton } from '@/Components/useBackButton';
import { t } from '@/I18n/translator';
import { back } from '@/Navigation/actions';
import { useScreen, useSetScreenOptions } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { Images } from '@/Themes/Images';

/** The fields that all scan slices have in common. Each slice stores only the request of its last scan. */
type ScanRequest = { scanId: string | null; fetching: boolean };

/**
 * Returns the request of a scan, including its result, or undefined until the request has finished.
 * Returns "unknown" if the store no longer contains the request, for example after another scan.
 */
export function useScanResult<Request extends ScanRequest>(
  scanId: string | undefined,
  requestSelector: (state: StoreState) => Request,
): Request | 'unknown' | undefined {
  const isOwner = useCloseScreenAfterSignOut('member');
  const request = useSelector(requestSelector);
  const isSameScan = request.scanId === scanId;
  const isFetching = isSameScan && request.fetching;
  const isPending = useSelector(({ pointScan }) =>
    pointScan.pendingScans.some((one) => one === scanId),
  );
  useHeaderBackButton(isPending);
  useBackButton(() => true, isFetching);
  if (!isOwner || isPending || isFetching) return undefined;
  return isSameScan ? request : 'unknown';
}

/** Shows a back button in the header. If the user goes back, the pending scan is canceled. */
function useHeaderBackButton(isVisible: boolean) {
  const { key } = useScreen();
  const { dispatch } = useStore();
  const setOptions = useSetScreenOptions();
  useLayoutEffect(() => {
    if (!isVisible) return;
    setOptions({
      headerLeft: ({ tintColor }) => (
        <HeaderLeftButton
          label={t('screenReader.back')}
          iconSource={Images.icoBack}
          tintColor={tintColor}
          onPress={() => dispatch(back(key))}
        />
      ),
    });
    return () => setOptions({ headerLeft: () => null });
  }, [isVisible, key, dispatch, setOptions]);
}
