import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { AccountIdToken } from './AccountIdTokenRedux';

/** Since iOS 26, a swipe anywhere on the screen goes back. Disable this, as users swipe through rows of coupons. */
const fullScreenGestureEnabled = false;

export const wallet: Feature = {
  slices: [AccountIdToken],
  routes: {
    main: {
      CouponV2: {
        options: ({ headerTitle, hideHeader }) => ({
          title: headerTitle,
          headerShown: hideHeader !== true,
          fullScreenGestureEnabled,
        }),
      },
      WalletV2: {
        options: { fullScreenGestureEnabled },
        stack: {
          WalletHomeWebView: {
            options: () => ({ title: t('myWallet'), headerTitleAlign: 'center' }),
          },
        },
      },
    },
  },
};
