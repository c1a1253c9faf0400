/*
 * Builds the object that all rows of a list share and decides what a tap or a share does. A tap is
 * tracked first, then it either starts a video inside the list or opens the screen for the entry.
 * A share is also tracked before the share call. The callbacks read the store when they run
 * instead of subscribing to it, so the object is rebuilt only when its inputs change.
 */
import { useMemo } from 'react';
import { getAccountId } from '@/Account';
import { getArticleUrlById, getIssueUrlById } from '@/Backend/webAddresses';
import { share } from '@/Components/Share/share';
import { useNavigation } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { getArticlesFromState } from './CommonListSelectors';
import type { ListEntry } from './entries';
import type { ListTracking } from './ListTracking';
import { getListKey, type ListParams } from './listParams';
import type { ListContext } from './NewsEntry';
import { ArticleContentType, ListItemPressType } from './vocabulary';

type ContextParts = {
  params: ListParams;
  layout: ListContext['layout'];
  categoryName?: string;
  tracking: ListTracking;
  visibility: ListContext['visibility'];
};

/** What the rows of a list share: where they stand, and what happens when they are tapped. */
export function useListContext({
  params,
  layout,
  categoryName,
  tracking,
  visibility,
}: ContextParts): ListContext {
  const { getState } = useStore();
  const { navigate } = useNavigation();
  return useMemo(() => {
    // This is a function so that a host that arrives after the object was built is still used.
    const webHost = () => getState().app.appConfig.webHost ?? undefined;

    const open = (entry: ListEntry) => {
      if (entry.type === 'issue') {
        const { issueId, title } = entry.data;
        navigate('IssueDetail', { issueId, issueTitle: title, webHost: webHost() });
        return;
      }
      const { articleId } = entry.data;
      // Entries of type `categorizedVideo` have no content type here, so they go on to the article
      // page.
      if (contentTypeOf(entry) === ArticleContentType.PHOTOSTORY) {
        navigate('PhotoStoryV2', { articleId });
        return;
      }
      // The article page turns through the articles of this list, and through nothing else.
      const articles = getArticlesFromState(getState(), params);
      // An article that isn't among the list's articles gives -1 and opens alone. Otherwise the
      // page gets the list and the article's position in it, for example 2 for the third article.
      const itemIndex = articles.findIndex((article) => article.articleId === articleId);
      navigate('ArticleDetail', {
        articleId,
        ...(itemIndex < 0 ? { isSingleArticle: true } : { listParams: params, itemIndex }),
      });
    };

    return {
      listKey: getListKey(params),
      layout,
      channelId: params.categoryId,
      channelName: categoryName,
      visibility,
      onPress(entry, position, target, card) {
        const id = entry.type === 'issue' ? undefined : entry.data.articleId;
        tracking.tap([target, card], { id, position, contentType: contentTypeOf(entry) });
        // Both conditions must hold: a tap on another part of the big video card opens the entry,
        // as does a tap on the image of another card.
        const startsVideo =
          card === ListItemPressType.VideoBigImage && target === ListItemPressType.Image;
        // An article carries its video in a field, while a `categorizedVideo` entry has the video
        // as its data.
        const video =
          entry.type === 'article' ? entry.data.video : entry.type === 'issue' ? null : entry.data;
        if (!startsVideo) open(entry);
        else if (video) tracking.playVideo(video);
      },
      onShare(entry, position) {
        const accountId = getAccountId(getState().auth);
        if (entry.type === 'issue') {
          const { issueId, title } = entry.data;
          tracking.share({ issueId }, position, accountId);
          void share({ url: getIssueUrlById(issueId, webHost()), message: title });
        } else {
          const { articleId, title } = entry.data;
          tracking.share({ articleId }, position, accountId);
          void share({ url: getArticleUrlById(articleId, webHost()), message: title });
        }
      },
    };
  }, [params, layout, categoryName, tracking, visibility, getState, navigate]);
}

const contentTypeOf = (entry: ListEntry) =>
  entry.type === 'categorizedVideo' ? undefined : entry.data.contentType;
