/*
 * Turns a parsed issue into a flat array of keyed React elements, one for each list row.
 * createIssueRows walks through the blocks once, hands each block to createBlockRows with the
 * number of articles that came before it, and then decides whether an ad follows. The running
 * count gives articles one continuous index across the issue, while the keys of the other rows
 * come from the position of their block.
 */
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { ContentBlock } from '@/Blocks';
import { ARTICLES_PER_BLOCK, getBlockArticles, type IssueBlock, type IssueDetail } from './Issue';
import { IssueAdSection } from './IssueAdSection';
import { IssueArticle } from './IssueArticle';
import { IssueCover, type TeaserState } from './IssueCover';
import { IssueGalleryBlock } from './IssueGalleryBlock';
import { IssueImage } from './IssueImage';
import { IssueSectionTitle } from './IssueSectionTitle';
import { IssueShowMoreButton } from './IssueShowMoreButton';
import type { IssueTracking } from './IssueTracking';
import { IssueVideo } from './IssueVideo';

type IssueRowsInput = { issue: IssueDetail; tracking: IssueTracking; teaser: TeaserState };

/** Creates the list rows of an issue: the cover, the blocks, and ads between them. */
export function createIssueRows(input: IssueRowsInput): readonly ReactElement[] {
  const rows = [<IssueCover key="cover" issue={input.issue} teaser={input.teaser} />];
  let articleCount = 0;
  for (const [blockIndex, block] of input.issue.blocks.entries()) {
    // An empty entry gets no rows but keeps its index, so a video after two such entries still has
    // the key "common2".
    if (block) rows.push(...createBlockRows(block, blockIndex, articleCount, input));
    const { length } = getBlockArticles(block);
    // Counts all articles of the block, not just the visible ones. After a block with seven
    // articles, of which five are shown, the next article row is "article_7".
    articleCount += length;
    // The first two positions get an ad whatever they hold. From index 2 on, the block must be
    // longer than the limit: with a limit of five, five articles give no ad and six do.
    if (blockIndex < 2 || length > ARTICLES_PER_BLOCK) {
      const { issueId } = input.issue;
      rows.push(
        <IssueAdSection
          key={`advertisement${blockIndex + 1}`}
          issueId={issueId}
          blockIndex={blockIndex}
        />,
      );
    }
  }
  return rows;
}

/** Creates the rows of a block. `previousArticleCount` is the number of articles in all previous blocks. */
function createBlockRows(
  block: IssueBlock,
  blockIndex: number,
  previousArticleCount: number,
  { issue, tracking }: IssueRowsInput,
): readonly ReactElement[] {
  const key = `common${blockIndex}`;
  const commonProps = { issue, tracking, blockIndex };
  switch (block.blockType) {
    case 'image':
      return [<IssueImage key={key} {...commonProps} image={block.image} />];
    case 'gallery':
      return [<IssueGalleryBlock key={key} {...commonProps} block={block} />];
    case 'video':
      return [<IssueVideo key={key} {...commonProps} video={block.video} />];
    case 'code':
      // The gap lies between two children, so the empty View has to stay as the first one.
      return [
        <View key={key} style={codeBlock}>
          <View />
          <ContentBlock block={block.code} />
        </View>,
      ];
    // Block types without a case above end up here and must have `articles`.
    default: {
      const rows = [
        <IssueSectionTitle
          key={`articleSection_${blockIndex}`}
          title={block.title}
          blockIndex={blockIndex}
        />,
      ];
      for (const [index, { data }] of block.articles.slice(0, ARTICLES_PER_BLOCK).entries()) {
        const itemIndex = previousArticleCount + index;
        rows.push(
          <IssueArticle
            key={`article_${itemIndex}`}
            issue={issue}
            tracking={tracking}
            article={data}
            itemIndex={itemIndex}
            hasSeparator={index < ARTICLES_PER_BLOCK - 1}
          />,
        );
      }
      if (block.articles.length > ARTICLES_PER_BLOCK) {
        rows.push(
          <IssueShowMoreButton
            key={`showMoreButton_${blockIndex}`}
            {...commonProps}
            block={block}
          />,
        );
      }
      return rows;
    }
  }
}

/** Adds space above a code block. Unlike a margin, the gap disappears if the block renders nothing. */
const codeBlock = { gap: 20 };
