/*
 * Turns one list entry into an ad, a carousel or a regular row. Ads are handled first and
 * carousels second, so the lookup in `rowKinds` only sees the remaining entries. Both special rows
 * read the shared visibility tracker in components of their own, because hooks can't follow the
 * early returns.
 */
import { memo } from 'react';
import { AdListItem } from '@/Ads/AdListItem';
import { type CarouselKind, carousels } from './carousels';
import { isListEntry, type ListRow } from './listRows';
import { rowKinds, type SharedRowProps } from './rowKinds';
import { useIsListVisible, useRowVisibility, type VisibilityTracker } from './visibility';

type Props = { entry: ListRow; index: number; list: SharedRowProps };

/** Renders a row of a news list by its type. */
export const NewsListRow = memo(({ entry, index, list }: Props) => {
  if (entry.type === 'ad') return <AdRow slot={entry.data} index={index} list={list} />;
  if (!isListEntry(entry)) return <Carousel kind={entry.type} visibility={list.visibility} />;
  // A type without a registered kind, or a kind without a component for this layout, renders
  // nothing.
  const kind = rowKinds.get(entry.type);
  const Row = list.layout === 'plain' ? kind?.Item : kind?.Card;
  return Row ? <Row entry={entry} index={index} list={list} /> : null;
});

type AdProps = Omit<Props, 'entry'> & { slot: Extract<ListRow, { type: 'ad' }>['data'] };

/**
 * The placement ID joins list key and index: row 3 of a list with key `a` gets `a/3`.
 */
function AdRow({ slot, index, list }: AdProps) {
  return (
    <AdListItem
      adTag={slot.adTag}
      sizes={slot.sizes}
      placementId={`${list.listKey}/${index}`}
      channelId={list.channelId}
      channelName={list.channelName}
      isOnScreenCenter={useRowVisibility(list.visibility, index) === 'centre'}
    />
  );
}

function Carousel({ kind, visibility }: { kind: CarouselKind; visibility: VisibilityTracker }) {
  const isOnScreen = useIsListVisible(visibility);
  const Content = carousels.get(kind)?.component;
  return Content ? <Content isOnScreen={isOnScreen} /> : null;
}
