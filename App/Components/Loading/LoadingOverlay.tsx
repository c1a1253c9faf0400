import { useEffect } from 'react';
import { Modal } from 'react-native';
import { onBackButton } from '@/Platform/Input/backButton';
import { InlineLoadingOverlay } from './InlineLoadingOverlay';

type Props = { isShown: boolean; opacity?: number };

/**
 * Covers the whole app while something runs; the back button doesn't close it. An iPhone shows none over a sheet
 * that lies over its owner, and lets none go that has come to lie under something: there `InlineLoadingOverlay` serves.
 */
export function LoadingOverlay({ isShown, opacity }: Props) {
  // Phones ask the modal itself; a browser's modal knows no back button.
  useEffect(() => (isShown ? onBackButton(() => true) : undefined), [isShown]);
  return (
    <Modal transparent visible={isShown} onRequestClose={() => {}}>
      <InlineLoadingOverlay opacity={opacity} />
    </Modal>
  );
}
