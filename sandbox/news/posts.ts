/*
 * Provides guest posts in the flat list format of a blog service. `openGuestColumn` joins each
 * post with its blogger, dates it relative to the given start, and returns a lookup by web address
 * over the finished items. Posts and bloggers are constants, so only the times differ between
 * calls.
 */
import type { Scene } from '../story.ts';

/**
 * A null `face` becomes an empty `userImg`, not a missing field.
 */
type Blogger = { id: number; name: string; introduction: string; face: Scene | null };

/**
 * `satisfies` checks the entries but keeps the exact keys, so a misspelt `bloggers.…` in a post
 * fails to compile.
 */
const bloggers = {
  an: {
    id: 31,
    name: '灶台边的安婆婆',
    introduction: '七十一岁，每周写一道家里的菜',
    face: 'kitchen',
  },
  ge: {
    id: 32,
    name: '在北纬五十三度慢慢变老的前天文台值班员老葛',
    introduction: '守了三十四年夜空，如今守着一只猫、两只炉子和一架自己磨镜片的望远镜',
    face: 'satellite',
  },
  qiu: { id: 33, name: '邱见微', introduction: '', face: null },
  lu: { id: 34, name: '陆老师的第八节课', introduction: '中学数学教师', face: 'school' },
} satisfies Record<string, Blogger>;

type Post = {
  id: number;
  title: string;
  by: Blogger;
  column: string;
  /**
   * Sent as one string joined by commas; an empty list gives an empty string.
   */
  tags: string[];
  /**
   * With null, both `img` and `smallImg` are empty strings.
   */
  scene: Scene | null;
};

/** Written in the simplified script, like the news. */
const posts: Post[] = [
  {
    id: 701,
    title: '母亲的手抄菜谱里，盐永远写着“少许”',
    by: bloggers.an,
    column: '饮食笔记',
    tags: ['家常菜', '母亲', '手抄本'],
    scene: 'kitchen',
  },
  {
    id: 702,
    title: '末班车上认识的三个人，后来都成了我的邻居',
    by: bloggers.qiu,
    column: '城市夜行',
    tags: ['末班车'],
    scene: null,
  },
  {
    id: 703,
    title: '零下三十八度的夜里，望远镜也会打哆嗦：一个守夜人写给后来者的十二条观星笔记',
    by: bloggers.ge,
    column: '夜空',
    tags: ['观星', '极寒', '望远镜', '冬季星空'],
    scene: 'satellite',
  },
  {
    id: 704,
    title: '给女儿讲复利，她问我：利息会不会累？',
    by: bloggers.lu,
    column: '教育',
    tags: [],
    scene: 'school',
  },
  {
    id: 705,
    title: '退休第一年，我把小区里的树认了一遍',
    by: bloggers.an,
    column: '',
    tags: ['散步', '植物'],
    scene: 'forest',
  },
];

/**
 * In milliseconds, to match `Date.getTime()`.
 */
const HOUR = 3_600_000;

/** What bloggers publish, as the service of the guest columns tells of it in lists. */
export function openGuestColumn(startedAt: Date) {
  // The first post is 5 hours old, the second 5 + 31 = 36, the fifth 129, so array order is newest
  // first. Cutting the ISO string to 19 characters drops milliseconds and the "Z"; the time
  // remains UTC.
  const published = posts.map(({ id, title, by, column, tags, scene }, at) => ({
    id,
    title,
    userId: by.id,
    userName: by.name,
    userImg: by.face ? `{sandbox}/media/${by.face}/blogger-${by.id}.webp?v=w120r1` : '',
    userIntroduce: by.introduction,
    createTime: new Date(startedAt.getTime() - (5 + at * 31) * HOUR)
      .toISOString()
      .slice(0, 19)
      .replace('T', ' '),
    tag: tags.join(),
    catName: column,
    url: `{website}/post-${id}.html`,
    zlkImg: '',
    smallImg: scene ? `{sandbox}/media/${scene}/post-${id}.webp?v=w320r4_3` : '',
    img: scene ? `{sandbox}/media/${scene}/post-${id}.webp` : '',
  }));
  // The address must end with the post's path, so one with a query string or fragment finds
  // nothing and gives undefined.
  return {
    /** The post of a web page. */
    at: (url: string) => published.find(({ id }) => url.endsWith(`/post-${id}.html`)),
  };
}
