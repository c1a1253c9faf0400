import { os } from '@/Platform/os';

/** An iPhone's own arrow leads back within a stack. Its first screen and modals need one that leads out. */
export const needsBackButton = (hasNoSystemBackButton: boolean) =>
  os === 'ios' && hasNoSystemBackButton;
