import type { Screens } from '@/Navigation/feature';
import { membersOnly } from '../MembershipPrompt';
import { MemberReferral } from './MemberReferral';

export const referralScreens: Screens = {
  MemberReferral: membersOnly(() => MemberReferral, 'referral.notLoggedIn.message'),
};
