import type { ListItemPressType } from '@/News';
import type { RelatedEpisode } from './Episode';

type Target = (typeof ListItemPressType)['Image' | 'Text'];

/** Props of `RelatedNewsEpisodes` and `OttTwoColumnCardList`, the two layouts for related episodes. */
export type RelatedEpisodesProps = {
  items: readonly RelatedEpisode[];
  onImpression: (item: RelatedEpisode) => void;
  /** `tappedPart` is the card type and the tapped part, for analytics events. Example: `SmallImage_Text`. */
  onPress: (item: RelatedEpisode, tappedPart: `${'SmallImage' | 'NormalImage'}_${Target}`) => void;
};
