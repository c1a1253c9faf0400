import { fields, id, list, optional, ParseError, type Parser, text } from '@/Backend/parsers';
import { parseBlock } from '@/Blocks';
import { parseMedia } from '@/Components/Images/parseMedia';
import { type ArticleEntry, type Issue, parseArticleEntry, parseIssue, parseVideo } from '@/News';

const parseListed = fields({ data: parseArticleEntry });

const parseArticles = fields({
  title: optional(text, ''),
  /** Under which the server knows all its articles. */
  blockId: optional(id, undefined),
  articles: optional(
    list((value) => parseListed(value).data),
    [],
  ),
});

/** The kinds of blocks by the name that the server gives them, and how each is read. */
const kinds = {
  featured: parseArticles,
  related: parseArticles,
  image: fields({ image: parseMedia }),
  gallery: fields({ title: optional(text, ''), images: optional(list(parseMedia), []) }),
  code: (value: unknown) => ({ code: parseBlock(value) }),
  video: (value: unknown) => ({ video: parseVideo(value) }),
};
type Kinds = typeof kinds;

/** What an issue is made of. */
export type IssueBlock<Type extends keyof Kinds = keyof Kinds> = {
  [One in Type]: { blockType: One } & Parser.Output<Kinds[One]>;
}[Type];

const isKnown = (blockType: string): blockType is keyof Kinds => Object.hasOwn(kinds, blockType);

const parseIssueBlock: Parser<IssueBlock> = (value) => {
  const { blockType } = fields({ blockType: text })(value);
  if (!isKnown(blockType)) throw new ParseError('is of an unknown kind');
  // A type and what its own reader gives belong together.
  return { blockType, ...kinds[blockType](value) } as IssueBlock;
};

const parseContent = fields({
  teaser: optional(list(text), []),
  /** What cannot be read keeps its place: ads and reports count the blocks. */
  blocks: optional(list(optional(parseIssueBlock, null)), []),
});

/** The whole issue, as the reader sees it on its page. */
export type IssueDetail = Issue & Parser.Output<typeof parseContent>;

export const parseIssueDetail: Parser<IssueDetail> = (value) => ({
  ...parseIssue(value),
  ...parseContent(value),
});

export const articlesOf = (block: IssueBlock | null): readonly ArticleEntry[] =>
  block && 'articles' in block ? block.articles : [];

/** So many articles of a block stand on the page; all of them have a screen of their own. */
export const SHOWN_ARTICLES = 5;
