import type { ListItemPressType } from '@/News';
import type { RelatedEpisode } from './Episode';

type Target = (typeof ListItemPressType)['Image' | 'Text'];

/** Props of both layouts of the related episodes. */
export type RelatedEpisodesProps = {
  items: readonly RelatedEpisode[];
  onImpression: (item: RelatedEpisode) => void;
  /** `tappedPart` is a value for analytics events: the type of the card and its tapped part. */
  onPress: (item: RelatedEpisode, tappedPart: `${'SmallImage' | 'NormalImage'}_${Target}`) => void;
};
