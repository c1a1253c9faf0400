import type { ReactNode } from 'react';
import { fields, type Read, text, Unreadable } from '@/Backend/read';
import { GalleryBlock, readGallery } from './GalleryBlock';
import { HtmlBlock, readHtml } from './HtmlBlock';
import { MapBlock, readMap } from './MapBlock';
import { MotionGraphicBlock, readMotionGraphic } from './MotionGraphicBlock';
import { QuoteBlock, readQuote } from './QuoteBlock';
import { RelatedArticlesBlock, readRelatedArticles } from './RelatedArticlesBlock';
import { readSummary, SummaryBlock } from './SummaryBlock';
import { readTextImage, TextImageBlock } from './TextImageBlock';
import { readCode, ThirdPartyCodeBlock } from './ThirdPartyCodeBlock';
import { readVideoBlock, VideoBlock } from './VideoBlock';

const textImage = { read: readTextImage, Block: TextImageBlock };
const video = { read: readVideoBlock, Block: VideoBlock };

/** Every kind of content block by the name that servers give it: how it is read, and what draws it. */
const kinds = {
  text: textImage,
  image: textImage,
  imgtxt: textImage,
  txtimg: textImage,
  gallery: { read: readGallery, Block: GalleryBlock },
  self_host_video: video,
  brightcove: video,
  youtube: video,
  video,
  quote: { read: readQuote, Block: QuoteBlock },
  summary: { read: readSummary, Block: SummaryBlock },
  map: { read: readMap, Block: MapBlock },
  table: { read: readHtml, Block: HtmlBlock },
  code: { read: readCode, Block: ThirdPartyCodeBlock },
  motiongraphic: { read: readMotionGraphic, Block: MotionGraphicBlock },
  related: { read: readRelatedArticles, Block: RelatedArticlesBlock },
};

type Kinds = typeof kinds;
type BlockType = keyof Kinds;

/** A piece of an article, a post, an issue or an episode. */
export type Block<Type extends BlockType = BlockType> = {
  [One in Type]: { blockType: One; content: Read.Of<Kinds[One]['read']> };
}[Type];

const isKnown = (blockType: string): blockType is BlockType => Object.hasOwn(kinds, blockType);

const readType = fields({ blockType: text });

/** Lists leave out what this cannot read: blocks of an unknown kind, and damaged ones. */
export const readBlock: Read<Block> = (value) => {
  const { blockType } = readType(value);
  if (!isKnown(blockType)) throw new Unreadable('is of an unknown kind');
  // A type and the content that its own reader gives belong together.
  return { blockType, content: kinds[blockType].read(value) } as Block;
};

interface Drawn {
  // A method, so that each kind may ask for its own content: it gets no other.
  Block(props: { content: unknown }): ReactNode;
}

/** What draws a block. */
export const drawerOf = ({ blockType }: Block): Drawn['Block'] => {
  const { Block }: Drawn = kinds[blockType];
  return Block;
};
