import { useLayoutEffect } from 'react';
import { useCloseAfterSignOut } from '@/Account';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { useBackButton } from '@/Components/useBackButton';
import { t } from '@/I18n/translator';
import { back } from '@/Navigation/actions';
import { useScreen, useSetOptions } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { Images } from '@/Themes/Images';

/** What a slice knows of its last request. */
type ScanRequest = { scanId: string | null; fetching: boolean };

/**
 * What has come of a scan, for the screen that was opened with its key. Nothing while it is under way; "unknown" when
 * the app has no word of it.
 */
export function useScanResult<Request extends ScanRequest>(
  scanId: string | undefined,
  requestSelector: (state: StoreState) => Request,
): Request | 'unknown' | undefined {
  const isOwner = useCloseAfterSignOut('member');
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

/** What waits can still be withdrawn. */
function useHeaderBackButton(isVisible: boolean) {
  const { key } = useScreen();
  const { dispatch } = useStore();
  const setOptions = useSetOptions();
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
