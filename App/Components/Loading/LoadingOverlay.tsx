import { useEffect } from 'react';
import { Modal } from 'react-native';
import { onBackButton } from '@/Platform/Input/backButton';
import { InlineLoadingOverlay } from './InlineLoadingOverlay';

type Props = { isShown: boolean; opacity?: number };

/**
 * Covers the whole app with a spinner. The back button doesn't close it.
 *
 * iOS can't open a modal from a screen that a sheet covers, and can't close one that something covers. Use
 * `InlineLoadingOverlay` there.
 */
export function LoadingOverlay({ isShown, opacity }: Props) {
  // Phones send the back button to the modal, browsers don't.
  useEffect(() => (isShown ? onBackButton(() => true) : undefined), [isShown]);
  return (
    <Modal transparent visible={isShown} onRequestClose={() => {}}>
      <InlineLoadingOverlay opacity={opacity} />
    </Modal>
  );
}
