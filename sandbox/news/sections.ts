/*
 * Gathers the stories of all topics into sections, each tied to a channel number.
 * `createSampleNews` walks this table to mix the stories and to give them IDs and times, so order
 * matters here, both of sections and of the stories in them.
 */
import { stories as china } from '../stories/china.ts';
import { stories as culture } from '../stories/culture.ts';
import { stories as education } from '../stories/education.ts';
import { stories as finance } from '../stories/finance.ts';
import { stories as health } from '../stories/health.ts';
import { stories as life } from '../stories/life.ts';
import { stories as opinion } from '../stories/opinion.ts';
import { stories as society } from '../stories/society.ts';
import { stories as sports } from '../stories/sports.ts';
import { stories as tech } from '../stories/tech.ts';
import { stories as travel } from '../stories/travel.ts';
import { stories as world } from '../stories/world.ts';
import type { Story } from '../story.ts';
import { coastWalk } from './coastWalk.ts';
import { photoStories } from './photoStories.ts';

/** `blocks` replaces the blocks created from `body`. The fields in `detail` override those of the API response. */
export type SectionStory = Story & { blocks?: object[]; detail?: Detail };
type Detail = { blocks?: object[]; [field: string]: unknown };
/**
 * A story's ID is `channel` × 1000 plus its position from 1. `coastWalk`, first in channel 64, is
 * therefore 64001, the ID that sample notifications link to. Inserting a story ahead of others
 * shifts their IDs.
 */
export type Section = { channel: number; name: string; stories: SectionStory[] };

/**
 * Each round of mixing starts five sections further on. With twelve sections, every one leads once
 * in twelve rounds; a count divisible by five would always start with the same section.
 */
export const sections: Section[] = [
  { channel: 1, name: '中国', stories: china },
  { channel: 64, name: '旅游', stories: [coastWalk, ...travel] },
  { channel: 20, name: '财经', stories: finance },
  { channel: 7, name: '文化', stories: [...culture, ...photoStories] },
  { channel: 19, name: '科技', stories: tech },
  { channel: 63, name: '体育', stories: sports },
  { channel: 22, name: '国际', stories: world },
  { channel: 363, name: '社会', stories: society },
  { channel: 25, name: '生活', stories: life },
  { channel: 206, name: '健康', stories: health },
  { channel: 50, name: '观点', stories: opinion },
  { channel: 23, name: '教育', stories: education },
];
