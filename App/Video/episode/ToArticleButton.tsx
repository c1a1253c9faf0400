/*
 * Renders a centred button that reports the press and then opens the article that shares the
 * episode's ID. The tab is used for the report and for the button's background, which keeps its
 * default when the tab has no colour.
 */
import { StyleSheet } from 'react-native';
import { BackToListingButton } from '@/Components/BackToListingButton';
import { useNavigation } from '@/Navigation/useNavigation';
import type { OttTab } from '../programme';
import type { Episode } from './Episode';
import type { EpisodeTracking } from './EpisodeTracking';

type Props = { episode: Episode; tab: OttTab; tracking: EpisodeTracking };

/** Opens the article of a news episode. The article and the episode have the same ID. */
export function ToArticleButton({ episode, tab, tracking }: Props) {
  const { navigate } = useNavigation();
  const { articleId } = episode;
  const open = () => {
    // The report comes before the ID check, so a press is counted even if the episode has no ID to
    // open.
    tracking.openArticle(episode, tab);
    if (articleId) navigate('ArticleDetail', { articleId, isSingleArticle: true });
  };
  return (
    <BackToListingButton
      customText="閱讀有關文章"
      style={[styles.button, tab.color !== '' && { backgroundColor: tab.color }]}
      onPress={open}
    />
  );
}

const styles = StyleSheet.create({ button: { alignSelf: 'center', marginBottom: 16 } });
