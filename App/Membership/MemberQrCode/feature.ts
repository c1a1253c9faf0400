/*
 * Declares the slice, the sagas and the route options of the member's QR code. The component for
 * the same route name is in `memberQrCodeScreens`, not here.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { createHeaderOptions } from '../headerOptions';
import { UserTimeBasedQrCode } from './UserTimeBasedQrCodeRedux';
import { userTimeBasedQrCodeSagas } from './UserTimeBasedQrCodeSaga';

export const memberQrCode: Feature = {
  slices: [UserTimeBasedQrCode],
  sagas: userTimeBasedQrCodeSagas,
  routes: {
    main: {
      UserTimeBasedQrCode: {
        screenName: ScreenNames.USER_TIME_BASED_QR_CODE,
        options: createHeaderOptions('userTimeBasedQrCodeScreen'),
      },
    },
  },
};
