import type { ListItemPressType } from '@/News';
import type { RelatedEpisode } from './Episode';

type Target = (typeof ListItemPressType)['Image' | 'Text'];

/** What every form of the list of related episodes is given. */
export type RelatedEpisodesProps = {
  items: readonly RelatedEpisode[];
  onImpression: (item: RelatedEpisode) => void;
  /** Also told on what kind of card he tapped, and where. */
  onPress: (item: RelatedEpisode, tappedPart: `${'SmallImage' | 'NormalImage'}_${Target}`) => void;
};
