import type { ListItemPressType } from '@/News';
import type { RelatedEpisode } from './Episode';

type Target = (typeof ListItemPressType)['Image' | 'Text'];

/** Props of both layouts of the related episodes. */
export type RelatedEpisodesProps = {
  items: readonly RelatedEpisode[];
  onImpression: (item: RelatedEpisode) => void;
  /** `tappedPart` is the type of the card and the tapped part of it, as analytics events report it. */
  onPress: (item: RelatedEpisode, tappedPart: `${'SmallImage' | 'NormalImage'}_${Target}`) => void;
};
