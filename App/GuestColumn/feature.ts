/*
 * Importing this module registers three list kinds under their list types, as a side effect, and
 * provides the slice, sagas and routes as one `Feature` object.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import { listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { textScreenNames } from '@/Reading';
import { fanList, followList, postList } from './guestLists';
import { VxGuestSlice } from './VxGuestRedux';
import { vxGuestSagas } from './VxGuestSagas';

listKinds.add(ListType.VX_FOLLOW, followList);
listKinds.add(ListType.VX_FAN, fanList);
listKinds.add(ListType.VX_GUEST, postList);

export const guestColumn: Feature = {
  slices: [VxGuestSlice],
  sagas: vxGuestSagas,
  routes: {
    main: {
      Fan: {
        screenName: ScreenNames.MY_FAN,
        // A function, so the title is translated when the options are read and not when this
        // module loads.
        options: () => ({ title: t('fanScreen') }),
      },
      Follow: {
        screenName: ScreenNames.MY_FOLLOW,
        options: () => ({ title: t('followScreen') }),
      },
      VxGuestDetail: {
        // A key without an entry in `textScreenNames` gives null.
        screenName: (key) => textScreenNames.get(key) ?? null,
      },
    },
  },
};
