import { os } from '@/Platform/os';

/** Whether the app must render a back button. iOS has none on modals and on the first screen of a stack. */
export const needsBackButton = (hasNoSystemBackButton: boolean) =>
  os === 'ios' && hasNoSystemBackButton;
