import { fields, id, list, optional, type Read, text, Unreadable } from '@/Backend/read';
import { readBlock } from '@/Blocks';
import { readMedia } from '@/Components/Pictures/readMedia';
import { type ArticleEntry, type Issue, readArticleEntry, readIssue, readVideo } from '@/News';

const readListed = fields({ data: readArticleEntry });

const readArticles = fields({
  title: optional(text, ''),
  /** Under which the server knows all its articles. */
  blockId: optional(id, undefined),
  articles: optional(
    list((value) => readListed(value).data),
    [],
  ),
});

/** The kinds of blocks by the name that the server gives them, and how each is read. */
const kinds = {
  featured: readArticles,
  related: readArticles,
  image: fields({ image: readMedia }),
  gallery: fields({ title: optional(text, ''), images: optional(list(readMedia), []) }),
  code: (value: unknown) => ({ code: readBlock(value) }),
  video: (value: unknown) => ({ video: readVideo(value) }),
};
type Kinds = typeof kinds;

/** What an issue is made of. */
export type IssueBlock<Type extends keyof Kinds = keyof Kinds> = {
  [One in Type]: { blockType: One } & Read.Of<Kinds[One]>;
}[Type];

const isKnown = (blockType: string): blockType is keyof Kinds => Object.hasOwn(kinds, blockType);

const readIssueBlock: Read<IssueBlock> = (value) => {
  const { blockType } = fields({ blockType: text })(value);
  if (!isKnown(blockType)) throw new Unreadable('is of an unknown kind');
  // A type and what its own reader gives belong together.
  return { blockType, ...kinds[blockType](value) } as IssueBlock;
};

const readContent = fields({
  teaser: optional(list(text), []),
  /** What cannot be read keeps its place: ads and reports count the blocks. */
  blocks: optional(list(optional(readIssueBlock, null)), []),
});

/** The whole issue, as the reader sees it on its page. */
export type IssueDetail = Issue & Read.Of<typeof readContent>;

export const readIssueDetail: Read<IssueDetail> = (value) => ({
  ...readIssue(value),
  ...readContent(value),
});

export const articlesOf = (block: IssueBlock | null): readonly ArticleEntry[] =>
  block && 'articles' in block ? block.articles : [];

/** So many articles of a block stand on the page; all of them have a screen of their own. */
export const SHOWN_ARTICLES = 5;
