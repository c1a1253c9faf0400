/*
 * Shows a header image and the related episodes, as news items or as cards in two columns. Both
 * layouts get the same list and callbacks, so tracking and navigation are decided here and not in
 * the layouts.
 */
import { View } from 'react-native';
import { useNavigation } from '@/Navigation/useNavigation';
import { isNewsProgramme, type OttTab } from '../programme';
import type { Episode } from './Episode';
import type { EpisodeTracking } from './EpisodeTracking';
import { OttTwoColumnCardList } from './OttTwoColumnCardList';
import { RelatedNewsEpisodes } from './RelatedNewsEpisodes';
import type { RelatedEpisodesProps } from './relatedEpisodesProps';
import { SectionHeaderImage } from './SectionHeaderImage';

type Props = { episode: Episode; tab: OttTab; tracking: EpisodeTracking };

/** The episodes that the server recommends below the current episode. */
export function RelatedEpisodes({ episode, tab, tracking }: Props) {
  const { navigate } = useNavigation();
  const list: RelatedEpisodesProps = {
    items: episode.sectionRecommendation,
    // Passes on the very objects from `sectionRecommendation`, since the tracking finds position
    // and repeats by identity.
    onImpression: (item) => tracking.reachRelated(episode, item),
    onPress(item, tapped) {
      // The press is reported before the navigation and also for an item without an article ID,
      // which has no screen to open. The opened episode inherits the current tab.
      tracking.pressRelated(episode, item, tapped);
      if (item.articleId) navigate('VideoDetail', { articleId: item.articleId, tab });
    },
  };
  return (
    <>
      <View style={belowComments}>
        <SectionHeaderImage
          uri={tab.sectionRecommendationHeader || episode.sectionRecommendationHeader}
          label="suggestArticles"
        />
      </View>
      {isNewsProgramme(tab.code) ? (
        <RelatedNewsEpisodes {...list} />
      ) : (
        <OttTwoColumnCardList {...list} color={tab.color || 'black'} />
      )}
    </>
  );
}

/** Adds space below the button that loads more comments, so that it equals the space above the button. */
const belowComments = { marginTop: 8 };
