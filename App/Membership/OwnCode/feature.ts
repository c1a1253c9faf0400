import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { header } from '../headers';
import { UserTimeBasedQrCode } from './UserTimeBasedQrCodeRedux';
import { userTimeBasedQrCodeWorkers } from './UserTimeBasedQrCodeSaga';

export const ownCode: Feature = {
  slices: [UserTimeBasedQrCode],
  workers: userTimeBasedQrCodeWorkers,
  routes: {
    main: {
      UserTimeBasedQrCode: {
        screenName: ScreenNames.USER_TIME_BASED_QR_CODE,
        options: header('userTimeBasedQrCodeScreen'),
      },
    },
  },
};
