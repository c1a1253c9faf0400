/*
 * Covers a single sheet with the busy overlay and alerts for as long as the store reports that
 * sheet as focused. For any other name it renders nothing.
 */
import { getFocusedSheet } from '@/Components/getFocusedSheet';
import { InlineLoadingOverlay } from '@/Components/Loading/InlineLoadingOverlay';
import { useIsLoadingOverlayShown } from '@/Components/Loading/useIsLoadingOverlayShown';
import { PopUpAlertDialog } from '@/Components/PopUpAlert/PopUpAlertDialog';
import { VisibilityHookContext } from '@/Platform/visibility';
import { useSelector } from '@/Store/hooks';

/** Renders the loading overlay and pop-up alerts inside a sheet, because iOS shows the sheet above `Overlays`. */
export function SheetOverlays({ name }: { name: string }) {
  const isFocused = useSelector((state) => getFocusedSheet(state) === name);
  const isBusy = useIsLoadingOverlayShown();
  // This has to stay below the hooks: skipping one of them in some renders would break React's
  // hook order.
  if (!isFocused) return null;
  return (
    <VisibilityHookContext value={useAlwaysVisible}>
      {isBusy && <InlineLoadingOverlay />}
      <PopUpAlertDialog isOnSheet />
    </VisibilityHookContext>
  );
}

/**
 * A constant function, so that new renders don't change the context value and update its
 * consumers.
 */
const useAlwaysVisible = () => true;
