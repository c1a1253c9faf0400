/*
 * Bundles the referral saga with the route of the invitation screen, including its analytics name
 * and header. It adds no slice.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { createHeaderOptions } from '../headerOptions';
import { referralSagas } from './referralSagas';

export const referral: Feature = {
  sagas: referralSagas,
  routes: {
    main: {
      MemberReferral: {
        screenName: ScreenNames.MEMBER_REFERRAL,
        options: createHeaderOptions('memberReferralScreen'),
      },
    },
  },
};
