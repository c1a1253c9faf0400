import { fields, id, list, optional, ParseError, type Parser, text } from '@/Backend/parsers';
import { parseBlock } from '@/Blocks';
import { parseMedia } from '@/Components/Images/parseMedia';
import { type ArticleEntry, type Issue, parseArticleEntry, parseIssue, parseVideo } from '@/News';

const parseListedArticle = fields({ data: parseArticleEntry });

const parseArticles = fields({
  title: optional(text, ''),
  /** The server needs this ID to return more articles of the block. */
  blockId: optional(id, undefined),
  articles: optional(
    list((value) => parseListedArticle(value).data),
    [],
  ),
});

/** The parsers of all supported blocks, by `blockType`. */
const blockParsers = {
  featured: parseArticles,
  related: parseArticles,
  image: fields({ image: parseMedia }),
  gallery: fields({ title: optional(text, ''), images: optional(list(parseMedia), []) }),
  code: (value: unknown) => ({ code: parseBlock(value) }),
  video: (value: unknown) => ({ video: parseVideo(value) }),
};
type BlockParsers = typeof blockParsers;

export type IssueBlock<Type extends keyof BlockParsers = keyof BlockParsers> = {
  [Key in Type]: { blockType: Key } & Parser.Output<BlockParsers[Key]>;
}[Type];

const isSupportedBlockType = (blockType: string): blockType is keyof BlockParsers =>
  Object.hasOwn(blockParsers, blockType);

const parseIssueBlock: Parser<IssueBlock> = (value) => {
  const { blockType } = fields({ blockType: text })(value);
  if (!isSupportedBlockType(blockType)) throw new ParseError('has an unknown blockType');
  // TypeScript can't infer that the parser belongs to this `blockType`.
  return { blockType, ...blockParsers[blockType](value) } as IssueBlock;
};

const parseContent = fields({
  teaser: optional(list(text), []),
  /** Invalid blocks become null, so the other blocks keep their index. Ads and analytics events use the index. */
  blocks: optional(list(optional(parseIssueBlock, null)), []),
});

export type IssueDetail = Issue & Parser.Output<typeof parseContent>;

export const parseIssueDetail: Parser<IssueDetail> = (value) => ({
  ...parseIssue(value),
  ...parseContent(value),
});

export const getBlockArticles = (block: IssueBlock | null): readonly ArticleEntry[] =>
  block && 'articles' in block ? block.articles : [];

/** Maximum number of articles that an issue shows per block. The `IssueMore` screen shows all articles. */
export const ARTICLES_PER_BLOCK = 5;
