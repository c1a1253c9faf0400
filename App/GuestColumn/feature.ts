import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import { rowKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListItemType } from '@/News';
import { vxGuestRow } from './vxGuestRow';

rowKinds.add(ListItemType.VX_GUEST, vxGuestRow);

export const guestColumn: Feature = {
  routes: {
    main: {
      Fan: { screen: () => EmptyScreen, options: () => ({ title: t('fanScreen') }) },
      Follow: { screen: () => EmptyScreen, options: () => ({ title: t('followScreen') }) },
      VxGuestDetail: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
    },
  },
};
