/*
 * Renders `vxGuests` posts with the same component in both layouts and gives their taps a separate
 * analytics event. Without `parse` and `getTrackedIds`, these entries are not restored from the
 * device and send no Reach event.
 */
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import { getVxGuestShareInfo } from '@/News';
import { VxGuestListItem } from '../items/VxGuestListItem';
import type { RowKind, RowProps } from '../rowKinds';
import { getCardProps } from './getCardProps';

const VxGuestCard = (row: RowProps<'vxGuests'>) => (
  <VxGuestListItem post={row.entry.data} {...getCardProps(row)} />
);

export const vxGuestRow: RowKind<'vxGuests'> = {
  Card: VxGuestCard,
  Item: VxGuestCard,
  // The id comes from the entry, not from its data.
  getDestination: ({ id }, listParams) => ['VxGuestDetail', { articleId: id, listParams }],
  getTapEvent: ({ id }) => ({
    action: EVT_ACTION.TAP_VXGUEST_ITEM,
    fields: { channelName: t('vxGuest'), vxguestId: id },
  }),
  getShareContent: ({ data }) => getVxGuestShareInfo(data),
};
