import type { ReactElement } from 'react';
import { ArticleTeasers, ContentBlock, VideoBlock } from '@/Blocks';
import { buildRows, oneRowPerItem, type Section } from '@/Reading/views';
import { isNewsProgramme, type OttTab } from '../programme';
import type { Episode } from './Episode';
import type { EpisodeReports } from './episodeReports';
import { OttVideoDetailHeader } from './OttVideoDetailHeader';
import { RelatedEpisodes } from './RelatedEpisodes';
import { ToArticleButton } from './ToArticleButton';

type Page = {
  episode: Episode;
  tab: OttTab;
  reports: EpisodeReports;
  comments: readonly ReactElement[];
};

/** What there is to read. The text of a news programme stands in its article. */
const text: Record<string, Section<Page>> = {
  teaser: ({ episode: { teaser }, tab }) =>
    teaser.length > 0 && (
      <ArticleTeasers teasers={teaser} borderLeftColor={tab.color || undefined} />
    ),
  block: oneRowPerItem(
    ({ episode }) => episode.blocks.filter(({ blockType }) => blockType === 'text'),
    (block) => <ContentBlock block={block} />,
  ),
};
const toArticle: typeof text = {
  toArticle: ({ episode, tab, reports }) => <ToArticleButton {...{ episode, tab, reports }} />,
};

/** An episode from top to bottom. */
export const episodeRows = (page: Page) =>
  buildRows<Page>(
    {
      film: ({ episode }) =>
        episode.video && (
          <VideoBlock content={episode.video} title={episode.title} autoplayTrigger="pageOpen" />
        ),
      title: ({ episode, tab }) => <OttVideoDetailHeader episode={episode} code={tab.code} />,
      ...(isNewsProgramme(page.tab.code) ? toArticle : text),
      comments: ({ comments }) => comments,
      related: ({ episode, tab, reports }) =>
        episode.sectionRecommendation.length > 0 && (
          <RelatedEpisodes {...{ episode, tab, reports }} />
        ),
    },
    page,
  );
