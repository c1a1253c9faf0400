import { getDayDiffFromNow } from '@/I18n/DateUtils';
import { NotificationCenterConstants } from './NotificationCenterConstants';
import type { NotificationItem } from './NotificationItem';

const { LATEST_NOTIFICATION_DAYS, SECTION_KEY_EARLIER, SECTION_KEY_LATEST } =
  NotificationCenterConstants;

export type SectionKey = typeof SECTION_KEY_EARLIER | typeof SECTION_KEY_LATEST;

export type ListEntry =
  | { key: SectionKey; item?: undefined }
  /** `position` counts all notifications in the list, starting at 1. Section headers are not counted. */
  | { key: string; item: NotificationItem; position: number };

const isInLatestSection = ({ updatedAt }: NotificationItem) =>
  getDayDiffFromNow(updatedAt) < LATEST_NOTIFICATION_DAYS;
const isInEarlierSection = ({ updatedAt }: NotificationItem) =>
  getDayDiffFromNow(updatedAt) >= LATEST_NOTIFICATION_DAYS;

/**
 * Returns the headers and notifications of the sections "latest" and "earlier". Omits notifications with an invalid
 * date.
 */
export function addSectionHeaders(items: readonly NotificationItem[]): ListEntry[] {
  const latest = items.filter(isInLatestSection);
  const earlier = items.filter(isInEarlierSection);
  return [
    ...createSection(SECTION_KEY_LATEST, latest, 1),
    ...createSection(SECTION_KEY_EARLIER, earlier, latest.length + 1),
  ];
}

const createSection = (
  key: SectionKey,
  items: readonly NotificationItem[],
  firstPosition: number,
): ListEntry[] =>
  items.length === 0
    ? []
    : [
        { key },
        ...items.map((item, index) => ({ key: item.id, item, position: firstPosition + index })),
      ];
