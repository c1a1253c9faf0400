import { View } from 'react-native';
import { useNavigation } from '@/Navigation/useNavigation';
import { isNewsProgramme, type OttTab } from '../programme';
import type { Episode } from './Episode';
import type { EpisodeReports } from './episodeReports';
import { OttSuggestedArticles } from './OttSuggestedArticles';
import { OttTwoColumnCardList } from './OttTwoColumnCardList';
import type { RelatedEpisodesProps } from './relatedEpisodes';
import { SectionPicture } from './SectionPicture';

type Props = { episode: Episode; tab: OttTab; reports: EpisodeReports };

/** The other episodes that the publisher names below this one. */
export function RelatedEpisodes({ episode, tab, reports }: Props) {
  const { navigate } = useNavigation();
  const list: RelatedEpisodesProps = {
    items: episode.sectionRecommendation,
    onReach: (item) => reports.reachRelated(episode, item),
    onPress(item, tapped) {
      reports.pressRelated(episode, item, tapped);
      if (item.articleId) navigate('VideoDetail', { articleId: item.articleId, tab });
    },
  };
  return (
    <>
      <View style={belowComments}>
        <SectionPicture
          uri={tab.sectionRecommendationHeader || episode.sectionRecommendationHeader}
          label="suggestArticles"
        />
      </View>
      {isNewsProgramme(tab.code) ? (
        <OttSuggestedArticles {...list} />
      ) : (
        <OttTwoColumnCardList {...list} color={tab.color || 'black'} />
      )}
    </>
  );
}

/** The button for more of them stands as far above the heading as below the last comment. */
const belowComments = { marginTop: 8 };
