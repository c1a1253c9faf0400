/*
 * Holds the sample bloggers of the guest column. Those in `bloggers` have a key, so that other
 * code can refer to one of them, while `others` are compact rows without IDs. `allBloggers` joins
 * both, the keyed ones first, and `listFollowsAndFans` cuts its lists out of it by position.
 */
import type { Scene } from '../story.ts';

export type Blogger = {
  id: number;
  name: string;
  introduction: string;
  /**
   * With null, `getAvatarUrl` returns an empty string instead of an image URL.
   */
  face: Scene | null;
  /** Number of recent posts. Missing for some bloggers. */
  newPostCount?: number;
};

/** Bloggers with posts. */
export const bloggers = {
  an: {
    id: 31,
    name: '灶台边的安婆婆',
    introduction: '七十一岁，每周写一道家里的菜',
    face: 'kitchen',
    newPostCount: 3,
  },
  ge: {
    id: 32,
    name: '在北纬五十三度慢慢变老的前天文台值班员老葛',
    introduction: '守了三十四年夜空，如今守着一只猫、两只炉子和一架自己磨镜片的望远镜',
    face: 'satellite',
    newPostCount: 0,
  },
  qiu: { id: 33, name: '邱见微', introduction: '', face: null },
  lu: {
    id: 34,
    name: '陆老师的第八节课',
    introduction: '中学数学教师',
    face: 'school',
    newPostCount: 12,
  },
  fu: {
    id: 35,
    name: '钟表铺傅三',
    introduction: '修快的，也修慢的',
    face: 'market',
    newPostCount: 1,
  },
} satisfies Record<string, Blogger>;

const others: readonly [
  name: string,
  introduction: string,
  face: Scene | null,
  newPostCount?: number,
][] = [
  ['渡船老纪', '潮水比手机准', 'sea', 2],
  ['苔藓观察员', '只拍离地三厘米以内的世界', 'forest', 8],
  ['铁道边的小满', '记录每一趟慢车', 'railway', 0],
  ['半亩茶', '', 'farm'],
  ['夜班护士长', '凌晨四点的走廊里什么都有', 'hospital', 1],
  ['修复师阿陶', '把碎掉的碗一片片认回来', 'museum', 5],
  ['雪线以上', '高山向导，话少', 'mountain'],
  ['五线谱裁缝', '旗袍与巴赫', null, 4],
  ['楼道广播站', '这栋楼今天发生了什么', 'skyline', 27],
  ['数据门外汉', '画图表，也拆图表', 'chart', 1],
  ['旁听席', '在法庭最后一排写字', 'court', 0],
  ['退役守门员', '扑出去的和没扑到的', 'stadium', 6],
  ['灯会匠人', '一年只为十五天', 'festival'],
  ['显微镜下的面包', '酵母也有脾气', 'laboratory', 2],
  ['校对员老秦', '找错别字三十年，自己也常写错', 'newsroom', 9],
  ['山货郎', '背篓里的节气', 'market', 3],
  ['候鸟记录本', '北上南下，各记一次', 'sea', 0],
  ['慢递邮局', '', null],
];

/**
 * New entries belong at the end: `slice(4, 9)` in `listFollowsAndFans` gives `fu` and the first
 * four of `others`. Their IDs count up from 41 by position, so the IDs in `bloggers` have to stay
 * below that.
 */
export const allBloggers: readonly Blogger[] = [
  ...Object.values(bloggers),
  ...others.map(([name, introduction, face, newPostCount], at) => ({
    id: 41 + at,
    name,
    introduction,
    face,
    newPostCount,
  })),
];
