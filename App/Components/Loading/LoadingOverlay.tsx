import { useEffect } from 'react';
import { Modal } from 'react-native';
import { onBackButton } from '@/Platform/Input/backButton';
import { InlineLoadingOverlay } from './InlineLoadingOverlay';

type Props = { isShown: boolean; opacity?: number };

/**
 * Covers the whole app with a spinner.
 * Use `InlineLoadingOverlay` if a sheet may cover the screen: iOS can't open or close a modal behind a sheet.
 */
export function LoadingOverlay({ isShown, opacity }: Props) {
  // Disable the back button in browsers. On phones, `Modal` already does that.
  useEffect(() => (isShown ? onBackButton(() => true) : undefined), [isShown]);
  return (
    <Modal transparent visible={isShown} onRequestClose={() => {}}>
      <InlineLoadingOverlay opacity={opacity} />
    </Modal>
  );
}
