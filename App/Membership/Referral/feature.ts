import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { header } from '../headers';
import { MemberReferral } from './MemberReferral';
import { referralWorkers } from './referralWorkers';

export const referral: Feature = {
  workers: referralWorkers,
  routes: {
    main: {
      MemberReferral: {
        screen: () => MemberReferral,
        screenName: ScreenNames.MEMBER_REFERRAL,
        options: header('memberReferralScreen'),
      },
    },
  },
};
