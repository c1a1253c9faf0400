/*
 * Builds one memoized object that the rows of a list receive, so that taps and shares are handled
 * here and not in the rows. Both callbacks look up the entry's kind in `rowKinds`, let it supply
 * ids, destination and share content, and report to `tracking` before they navigate or share. An
 * entry whose type has no kind is ignored.
 */
import { useMemo } from 'react';
import { getSsoAccountId } from '@/Account';
import { share } from '@/Components/Share/share';
import { useNavigation } from '@/Navigation/useNavigation';
import { ListItemPressType } from '@/News';
import { useStore } from '@/Store/hooks';
import { type ListTracking, trackVideoStart } from './ListTracking';
import { getListKey, type ListParams } from './listKinds';
import { rowKinds, type SharedRowProps } from './rowKinds';

type Options = {
  params: ListParams;
  layout: SharedRowProps['layout'];
  categoryName?: string;
  tracking: ListTracking;
  visibility: SharedRowProps['visibility'];
};

/** Returns the data that all rows of a list share, and the callbacks for taps and shares. */
export function useSharedRowProps({
  params,
  layout,
  categoryName,
  tracking,
  visibility,
}: Options): SharedRowProps {
  const { getState } = useStore();
  const { navigate } = useNavigation();
  // State is read with `getState()` inside the callbacks, so a store change neither rebuilds this
  // object nor leaves a callback with old state. `params` and `tracking` are compared by identity:
  // a caller that creates them on each render gets a new object each time.
  return useMemo(
    () => ({
      listKey: getListKey(params),
      layout,
      channelId: params.categoryId,
      channelName: categoryName,
      visibility,
      onPress(entry, position, target, card) {
        const kind = rowKinds.get(entry.type);
        if (!kind) return;
        const ids = kind.getTrackedIds?.(entry);
        const id = ids && 'articleId' in ids ? ids.articleId : undefined;
        const tappedEntry = { id, position, contentType: kind.getContentType?.(entry) };
        tracking.tap([target, card], tappedEntry, kind.getTapEvent?.(entry));
        const startsVideo =
          card === ListItemPressType.VideoBigImage && target === ListItemPressType.Image;
        const video = kind.getVideo?.(entry);
        // A tap on the image of a big video card doesn't navigate, even if the kind returns no
        // video; then only the tap is tracked.
        if (!startsVideo) navigate(...kind.getDestination(entry, params, getState()));
        else if (video) trackVideoStart(video);
      },
      onShare(entry, position) {
        const kind = rowKinds.get(entry.type);
        if (!kind) return;
        const { auth, app } = getState();
        tracking.share(kind.getTrackedIds?.(entry), position, getSsoAccountId(auth));
        void share(kind.getShareContent(entry, app.appConfig.webHost ?? undefined));
      },
    }),
    [params, layout, categoryName, tracking, visibility, getState, navigate],
  );
}
