import type { ReactNode } from 'react';
import { fields, ParseError, type Parser, text } from '@/Backend/parsers';
import { GalleryBlock, parseGallery } from './GalleryBlock';
import { HtmlBlock, parseHtml } from './HtmlBlock';
import { MapBlock, parseMap } from './MapBlock';
import { MotionGraphicBlock, parseMotionGraphic } from './MotionGraphicBlock';
import { parseQuote, QuoteBlock } from './QuoteBlock';
import { parseRelatedArticles, RelatedArticlesBlock } from './RelatedArticlesBlock';
import { parseSummary, SummaryBlock } from './SummaryBlock';
import { parseTextImage, TextImageBlock } from './TextImageBlock';
import { parseCode, ThirdPartyCodeBlock } from './ThirdPartyCodeBlock';
import { parseVideoBlock, VideoBlock } from './VideoBlock';

const textImage = { parse: parseTextImage, Block: TextImageBlock };
const video = { parse: parseVideoBlock, Block: VideoBlock };

/** The parser and the component of each block type of the API. */
const kinds = {
  text: textImage,
  image: textImage,
  imgtxt: textImage,
  txtimg: textImage,
  gallery: { parse: parseGallery, Block: GalleryBlock },
  self_host_video: video,
  brightcove: video,
  youtube: video,
  video,
  quote: { parse: parseQuote, Block: QuoteBlock },
  summary: { parse: parseSummary, Block: SummaryBlock },
  map: { parse: parseMap, Block: MapBlock },
  table: { parse: parseHtml, Block: HtmlBlock },
  code: { parse: parseCode, Block: ThirdPartyCodeBlock },
  motiongraphic: { parse: parseMotionGraphic, Block: MotionGraphicBlock },
  related: { parse: parseRelatedArticles, Block: RelatedArticlesBlock },
};

type Kinds = typeof kinds;
type BlockType = keyof Kinds;

/** A content block of an article, a post, an issue or an episode. */
export type Block<Type extends BlockType = BlockType> = {
  [One in Type]: { blockType: One; content: Parser.Output<Kinds[One]['parse']> };
}[Type];

const isKnownBlockType = (blockType: string): blockType is BlockType =>
  Object.hasOwn(kinds, blockType);

const parseType = fields({ blockType: text });

/**
 * Parses a content block. Throws for unknown block types and invalid content; `list(parseBlock)` skips such blocks.
 */
export const parseBlock: Parser<Block> = (value) => {
  const { blockType } = parseType(value);
  if (!isKnownBlockType(blockType)) throw new ParseError('has an unknown type');
  // TypeScript can't infer that `parse` returns the content of this block type.
  return { blockType, content: kinds[blockType].parse(value) } as Block;
};

interface BlockRenderer {
  // Declare `Block` as a method. For methods, TypeScript accepts components with a narrower `content` type.
  Block(props: { content: unknown }): ReactNode;
}

export const getBlockComponent = ({ blockType }: Block): BlockRenderer['Block'] => {
  const { Block }: BlockRenderer = kinds[blockType];
  return Block;
};
