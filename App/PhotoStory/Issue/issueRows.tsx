import type { ReactElement } from 'react';
import { View } from 'react-native';
import { ContentBlock } from '@/Blocks';
import { articlesOf, type IssueBlock, type IssueDetail, SHOWN_ARTICLES } from './Issue';
import { IssueAdSection } from './IssueAdSection';
import { IssueArticle } from './IssueArticle';
import { IssueCover, type Teaser } from './IssueCover';
import { IssueGalleryBlock } from './IssueGalleryBlock';
import { IssuePicture } from './IssueImage';
import { IssueSectionTitle } from './IssueSectionTitle';
import { IssueShowMoreButton } from './IssueShowMoreButton';
import type { IssueReports } from './IssueTracking';
import { IssueVideo } from './IssueVideo';

/** What the rows of an issue are made from. */
type IssuePage = { issue: IssueDetail; reports: IssueReports; teaser: Teaser };

/** The rows of an issue, each with a key of its own: the cover, the blocks, and ads between them. */
export function issueRows(page: IssuePage): readonly ReactElement[] {
  const rows = [<IssueCover key="cover" issue={page.issue} teaser={page.teaser} />];
  let articles = 0;
  for (const [at, block] of page.issue.blocks.entries()) {
    if (block) rows.push(...blockRows(block, at, articles, page));
    const { length } = articlesOf(block);
    articles += length;
    if (at < 2 || length > SHOWN_ARTICLES) {
      const { issueId } = page.issue;
      rows.push(<IssueAdSection key={`advertisement${at + 1}`} issueId={issueId} place={at} />);
    }
  }
  return rows;
}

/** `before` counts the articles of the blocks above: the reader turns through those of all blocks. */
function blockRows(
  block: IssueBlock,
  at: number,
  before: number,
  { issue, reports }: IssuePage,
): readonly ReactElement[] {
  const key = `common${at}`;
  const place = { issue, reports, at };
  switch (block.blockType) {
    case 'image':
      return [<IssuePicture key={key} {...place} image={block.image} />];
    case 'gallery':
      return [<IssueGalleryBlock key={key} {...place} block={block} />];
    case 'video':
      return [<IssueVideo key={key} {...place} video={block.video} />];
    case 'code':
      return [
        <View key={key} style={belowOthers}>
          <View />
          <ContentBlock block={block.code} />
        </View>,
      ];
    default: {
      const rows = [<IssueSectionTitle key={`articleSection_${at}`} title={block.title} at={at} />];
      for (const [position, { data }] of block.articles.slice(0, SHOWN_ARTICLES).entries()) {
        const itemIndex = before + position;
        rows.push(
          <IssueArticle
            key={`article_${itemIndex}`}
            issue={issue}
            reports={reports}
            article={data}
            itemIndex={itemIndex}
            hasSeparator={position < SHOWN_ARTICLES - 1}
          />,
        );
      }
      if (block.articles.length > SHOWN_ARTICLES) {
        rows.push(<IssueShowMoreButton key={`showMoreButton_${at}`} {...place} block={block} />);
      }
      return rows;
    }
  }
}

/** Blocks leave room only below themselves. A gap is none where one draws nothing. */
const belowOthers = { gap: 20 };
