/*
 * Registers the invitation screen for members only, with a referral message for the prompt.
 */
import type { Screens } from '@/Navigation/feature';
import { createMembersOnlyScreen } from '../MembershipPrompt';
import { MemberReferral } from './MemberReferral';

export const referralScreens: Screens = {
  MemberReferral: createMembersOnlyScreen(() => MemberReferral, 'referral.notLoggedIn.message'),
};
