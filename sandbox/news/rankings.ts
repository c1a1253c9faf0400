/*
 * Derives rankings from one list sorted by popularity: each kind filters it and keeps the first
 * few, so the given order decides the ranks.
 */
import type { Published } from './sampleNews.ts';

/**
 * `count` is an upper limit; fewer matches give a shorter list.
 */
type Kind = { name: string; count: number; isIncluded: (story: Published) => boolean };

const fromSections =
  (...sections: string[]) =>
  ({ section }: Published) =>
    sections.includes(section.name);

/**
 * Position sets the colour: the first kind gets "rankNews-1", so reordering recolours them.
 */
const kinds: Kind[] = [
  { name: '全站热读', count: 12, isIncluded: () => true },
  { name: '钱与技术', count: 8, isIncluded: fromSections('财经', '科技') },
  { name: '影像精选', count: 3, isIncluded: ({ kind }) => kind === 'photos' },
  { name: '过好日子', count: 7, isIncluded: fromSections('生活', '健康', '旅游') },
];

/** Creates the rankings. `popular` contains all stories, the most popular ones first. */
export const createRankings = (popular: Published[]) =>
  kinds.map(({ name, count, isIncluded }, at) => ({
    name,
    colorSchema: `rankNews-${at + 1}`,
    items: popular
      .filter(isIncluded)
      .slice(0, count)
      .map(({ id, title }) => ({ id, data: { title } })),
  }));
