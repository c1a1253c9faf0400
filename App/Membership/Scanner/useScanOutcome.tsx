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
type ScanRequest = { scan: string | null; fetching: boolean };

/**
 * What has come of a scan, for the screen that was opened with its key. Nothing while it is under way; "unknown" when
 * the app has no word of it.
 */
export function useScanOutcome<Request extends ScanRequest>(
  scan: string | undefined,
  read: (state: StoreState) => Request,
): Request | 'unknown' | undefined {
  const isOwner = useCloseAfterSignOut('member');
  const request = useSelector(read);
  const isOwn = request.scan === scan;
  const isUnderWay = isOwn && request.fetching;
  const isWaiting = useSelector(({ pointScan }) => pointScan.waiting.some((one) => one === scan));
  useWayBack(isWaiting);
  useBackButton(() => true, isUnderWay);
  if (!isOwner || isWaiting || isUnderWay) return undefined;
  return isOwn ? request : 'unknown';
}

/** What waits can still be withdrawn. */
function useWayBack(isWaiting: boolean) {
  const { key } = useScreen();
  const { dispatch } = useStore();
  const setOptions = useSetOptions();
  useLayoutEffect(() => {
    if (!isWaiting) return;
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
  }, [isWaiting, key, dispatch, setOptions]);
}
