/*
 * Renders one row of the ranking: the article card and, if the entry has one, a comment below it
 * that can be answered. Presses are reported to the tracking object before the row navigates,
 * shares or asks for sign-in. The row keeps no state of its own; a reply goes to the store, where
 * the input bar picks it up.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { useRequireSignIn } from '@/Account';
import { getArticleUrlById } from '@/Backend/webUrls';
import { share } from '@/Components/Share/share';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { ItemSeparator } from '@/Lists';
import { useNavigation } from '@/Navigation/useNavigation';
import { type EntryData, getLargeImageUrl } from '@/News';
import { useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { HotCommentCard } from './HotCommentCard';
import { startHotReply } from './HotCommentRedux';
import type { createHotCommentRankingTracking } from './HotCommentTracking';
import { HotCommentView } from './HotCommentView';

type Props = EntryData['hotCommentList'] & {
  position: number;
  /**
   * `memo` compares props by identity, so the list should pass the same tracking object each time,
   * otherwise the rows render again with it.
   */
  tracking: ReturnType<typeof createHotCommentRankingTracking>;
};

/** An article in the ranking of hot comments, with its top comment. */
export const HotCommentListItem = memo(({ article, comment, position, tracking }: Props) => {
  const style = useThemeStyle(styles);
  const { getState } = useStore();
  const { navigate } = useNavigation();
  const requireSignIn = useRequireSignIn();
  const { articleId, title } = article;
  return (
    <>
      <View style={style.item}>
        <HotCommentCard
          surface="foreground"
          width={Metrics.screenWidth - 2 * PADDING}
          listIndex={position}
          title={title}
          imageUri={getLargeImageUrl(article)}
          publishTime={useTimeAgo(article.publishTime)}
          tags={article.tags}
          onPressItem={(target) => {
            // `target` tells which part was pressed: the card passes `Image` for the thumbnail and
            // `Text` for the rest.
            tracking.click(target, articleId, position);
            // Opens the article itself, whereas the card in the carousel opens the ranking.
            navigate('ArticleDetail', { articleId });
          }}
          onShareIconClick={() => {
            tracking.clickShare(articleId, position);
            // Read at the time of the press, so the row needn't subscribe to the app config and
            // still shares with the current host.
            const { webHost } = getState().app.appConfig;
            void share({ url: getArticleUrlById(articleId, webHost), message: title });
          }}
        />
        {comment && (
          <View style={style.comment}>
            <HotCommentView
              comment={comment}
              onPressReply={() => {
                // Counted before the sign-in check, so the taps of guests who then don't sign in
                // are included.
                tracking.clickReply(articleId);
                requireSignIn(startHotReply({ ...comment, articleId }));
              }}
              textStyle={style.text}
            />
          </View>
        )}
      </View>
      <ItemSeparator />
    </>
  );
});

/**
 * Used for both the row's padding and the card's width, which must match. A screen 400 wide leaves
 * a card of 370, with a thumbnail 208 high.
 */
const PADDING = 15;

const styles = StyleFactory.createStyle(({ colors }) => ({
  item: { paddingVertical: 13, paddingHorizontal: PADDING, backgroundColor: colors.foreground },
  comment: { marginTop: 20, marginBottom: 9 },
  text: { fontSize: 14, lineHeight: 20, color: colors.secondaryText2 },
}));
