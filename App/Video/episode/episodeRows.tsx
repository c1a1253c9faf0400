/*
 * Maps an episode to the rows of its page. Each section is a function that takes the shared `Page`
 * object and picks the parts it needs. The code of the tab decides whether the middle of the page
 * holds the episode's text or a link to the article.
 */
import type { ReactElement } from 'react';
import { ArticleTeasers, ContentBlock, VideoBlock } from '@/Blocks';
import { buildRows, oneRowPerItem, type Section } from '@/Reading/views';
import { isNewsProgramme, type OttTab } from '../programme';
import type { Episode } from './Episode';
import type { EpisodeTracking } from './EpisodeTracking';
import { OttVideoDetailHeader } from './OttVideoDetailHeader';
import { RelatedEpisodes } from './RelatedEpisodes';
import { ToArticleButton } from './ToArticleButton';

type Page = {
  episode: Episode;
  tab: OttTab;
  tracking: EpisodeTracking;
  /**
   * Finished elements, which go into the page unchanged.
   */
  comments: readonly ReactElement[];
};

/** The text of an episode. Episodes of news programmes link to their article instead. */
const textSections: Record<string, Section<Page>> = {
  teaser: ({ episode: { teaser }, tab }) =>
    teaser.length > 0 && (
      <ArticleTeasers teasers={teaser} borderLeftColor={tab.color || undefined} />
    ),
  block: oneRowPerItem(
    ({ episode }) => episode.blocks.filter(({ blockType }) => blockType === 'text'),
    (block) => <ContentBlock block={block} />,
  ),
};
/**
 * Has the same type as `textSections`, so that either can be spread into the same place between
 * title and comments.
 */
const articleLinkSections: typeof textSections = {
  toArticle: ({ episode, tab, tracking }) => <ToArticleButton {...{ episode, tab, tracking }} />,
};

/** Creates the rows of an episode, from top to bottom. */
export const buildEpisodeRows = (page: Page) =>
  buildRows<Page>(
    {
      video: ({ episode }) =>
        episode.video && (
          <VideoBlock content={episode.video} title={episode.title} autoplayTrigger="pageOpen" />
        ),
      title: ({ episode, tab }) => <OttVideoDetailHeader episode={episode} code={tab.code} />,
      ...(isNewsProgramme(page.tab.code) ? articleLinkSections : textSections),
      comments: ({ comments }) => comments,
      // The length is compared with 0 so that an empty list gives `false` and not the number 0.
      related: ({ episode, tab, tracking }) =>
        episode.sectionRecommendation.length > 0 && (
          <RelatedEpisodes {...{ episode, tab, tracking }} />
        ),
    },
    page,
  );
