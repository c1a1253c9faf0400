import type { Screens } from '@/Navigation/feature';
import { forMembers } from '../MemberOffer';
import { MemberReferral } from './MemberReferral';

const Referral = forMembers(MemberReferral, 'referral.notLoggedIn.message');

export const referralScreens: Screens = {
  MemberReferral: () => Referral,
};
