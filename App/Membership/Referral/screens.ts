import type { Screens } from '@/Navigation/feature';
import { forMembers } from '../MemberOffer';
import { MemberReferral } from './MemberReferral';

export const referralScreens: Screens = {
  MemberReferral: forMembers(() => MemberReferral, 'referral.notLoggedIn.message'),
};
