import { os } from '@/Platform/os';

/** An iPhone's own arrow leads back within a stack. Its first screen and modals need one that leads out. */
export const needsArrow = (isAlone: boolean) => os === 'ios' && isAlone;
