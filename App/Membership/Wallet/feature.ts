import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { AccountIdToken } from './AccountIdTokenRedux';
import { CouponV2 } from './CouponV2';
import { WalletHomeWebView } from './WalletHomeWebView';

export const wallet: Feature = {
  slices: [AccountIdToken],
  routes: {
    main: {
      CouponV2: {
        screen: () => CouponV2,
        options: ({ headerTitle, hideHeader }) => ({
          title: headerTitle,
          headerShown: hideHeader !== true,
        }),
      },
      WalletV2: {
        stack: {
          WalletHomeWebView: {
            screen: () => WalletHomeWebView,
            options: () => ({ title: t('myWallet'), headerTitleAlign: 'center' }),
          },
        },
      },
    },
  },
};
