import type { Screens } from '@/Navigation/feature';
import { MemberReferral } from './MemberReferral';

export const referralScreens: Screens = {
  MemberReferral: () => MemberReferral,
};
