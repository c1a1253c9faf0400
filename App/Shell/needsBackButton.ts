import { os } from '@/Platform/os';

/** iOS shows no back button on modals and on the first screen of a stack, so they need the app's own button. */
export const needsBackButton = (hasNoSystemBackButton: boolean) =>
  os === 'ios' && hasNoSystemBackButton;
