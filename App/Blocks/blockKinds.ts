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

const textImage = { read: parseTextImage, Block: TextImageBlock };
const video = { read: parseVideoBlock, Block: VideoBlock };

/** Every kind of content block by the name that servers give it: how it is read, and what draws it. */
const kinds = {
  text: textImage,
  image: textImage,
  imgtxt: textImage,
  txtimg: textImage,
  gallery: { read: parseGallery, Block: GalleryBlock },
  self_host_video: video,
  brightcove: video,
  youtube: video,
  video,
  quote: { read: parseQuote, Block: QuoteBlock },
  summary: { read: parseSummary, Block: SummaryBlock },
  map: { read: parseMap, Block: MapBlock },
  table: { read: parseHtml, Block: HtmlBlock },
  code: { read: parseCode, Block: ThirdPartyCodeBlock },
  motiongraphic: { read: parseMotionGraphic, Block: MotionGraphicBlock },
  related: { read: parseRelatedArticles, Block: RelatedArticlesBlock },
};

type Kinds = typeof kinds;
type BlockType = keyof Kinds;

/** A piece of an article, a post, an issue or an episode. */
export type Block<Type extends BlockType = BlockType> = {
  [One in Type]: { blockType: One; content: Parser.Output<Kinds[One]['read']> };
}[Type];

const isKnown = (blockType: string): blockType is BlockType => Object.hasOwn(kinds, blockType);

const parseType = fields({ blockType: text });

/** Lists leave out what this cannot read: blocks of an unknown kind, and damaged ones. */
export const parseBlock: Parser<Block> = (value) => {
  const { blockType } = parseType(value);
  if (!isKnown(blockType)) throw new ParseError('is of an unknown kind');
  // A type and the content that its own reader gives belong together.
  return { blockType, content: kinds[blockType].read(value) } as Block;
};

interface Drawn {
  // A method, so that each kind may ask for its own content: it gets no other.
  Block(props: { content: unknown }): ReactNode;
}

/** What draws a block. */
export const getBlockComponent = ({ blockType }: Block): Drawn['Block'] => {
  const { Block }: Drawn = kinds[blockType];
  return Block;
};
