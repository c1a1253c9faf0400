import { LoadingCover } from '@/Components/Loading/LoadingCover';
import { useIsBusy } from '@/Components/Loading/useIsBusy';
import { PopUpAlertDialog } from '@/Components/PopUpAlert/PopUpAlertDialog';
import { sheetInFront } from '@/Components/sheetInFront';
import { SeenHook } from '@/Platform/WhenSeen';
import { useSelector } from '@/Store/hooks';

/** What `Overlays` can't show over an iPhone's sheet. It lies over the headers of the sheet, too. */
export function OverSheet({ name }: { name: string }) {
  const isInFront = useSelector((state) => sheetInFront(state) === name);
  const isBusy = useIsBusy();
  if (!isInFront) return null;
  return (
    <SeenHook value={isSeen}>
      {isBusy && <LoadingCover />}
      <PopUpAlertDialog isOnSheet />
    </SeenHook>
  );
}

const isSeen = () => true;
