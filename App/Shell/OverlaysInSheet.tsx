/*
 * Shows the busy overlay and alerts within one sheet, and only while the store's focused sheet has
 * the given name. Sheets in the background thus render none of it.
 */
import { getFocusedSheet } from '@/Components/getFocusedSheet';
import { InlineLoadingOverlay } from '@/Components/Loading/InlineLoadingOverlay';
import { useIsLoadingOverlayShown } from '@/Components/Loading/useIsLoadingOverlayShown';
import { PopUpAlertDialog } from '@/Components/PopUpAlert/PopUpAlertDialog';
import { VisibilityHookContext } from '@/Platform/visibility';
import { useSelector } from '@/Store/hooks';

/** Renders the loading overlay and pop-up alerts inside a sheet, because iOS shows the sheet above `Overlays`. */
export function OverlaysInSheet({ sheetName }: { sheetName: string }) {
  const isFocused = useSelector((state) => getFocusedSheet(state) === sheetName);
  const isBusy = useIsLoadingOverlayShown();
  // Return only after both hooks, as React needs the same hooks in each render.
  if (!isFocused) return null;
  return (
    <VisibilityHookContext value={useIsSheetVisible}>
      {isBusy && <InlineLoadingOverlay />}
      <PopUpAlertDialog isOnSheet />
    </VisibilityHookContext>
  );
}

/**
 * Defined outside the component, so the context value stays the same between renders.
 */
const useIsSheetVisible = () => true;
