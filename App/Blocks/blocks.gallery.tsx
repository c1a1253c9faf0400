/*
 * Builds one rendered example per entry in `samples`, keyed by the sample's name. The samples have
 * the raw shape of the API and pass through `parseBlock` and `ContentBlock`. Parsing runs when the
 * module loads, so a sample that the parser rejects throws during the import.
 */
import { createSampleMedia } from '@/Components/Images/createSampleMedia';
import { parseBlock } from './blockKinds';
import { ContentBlock } from './ContentBlock';

/**
 * The size and caption come after the spread, so they override values of the same name from
 * `createSampleMedia`.
 */
const createSampleImage = (scene: string, caption = '') => ({
  ...createSampleMedia(scene),
  width: 1920,
  height: 1280,
  caption,
});
/**
 * The largest gallery sample takes seven scenes. A higher count needs more entries here, because
 * `slice` returns no more than there are.
 */
const scenes = ['sea', 'skyline', 'mountain', 'market', 'railway', 'school', 'hospital'];

/**
 * The computed entries get names such as "3 images", which holds sea, skyline and mountain.
 */
const samples = {
  text: {
    blockType: 'text',
    htmlTokens: [
      [
        { type: 'text', content: '清晨六点半，渡口的铁门刚拉开一半。' },
        { type: 'boldText', content: '海岸步道等了九年。' },
        { type: 'boldLink', content: '搜索更多步道', link: 'https://example.com' },
      ],
      [{ type: 'text', content: '雨停得和来时一样快。' }],
    ],
  },
  'image and text': {
    blockType: 'txtimg',
    image: createSampleImage('sea', '渡口的第一班船'),
    htmlTokens: [[{ type: 'text', content: '有人侧着身子挤了进去。' }]],
  },
  quote: { blockType: 'quote', message: '今天头一次有人跟我打招呼。', author: '老钓客纪伯' },
  summary: { blockType: 'summary', summary: ['全程12.3公里。', '末班渡轮18:40开出。'] },
  ...Object.fromEntries(
    [2, 3, 4, 7].map((count) => [
      `${count} images`,
      {
        blockType: 'gallery',
        images: scenes.slice(0, count).map((scene) => createSampleImage(scene)),
      },
    ]),
  ),
  map: { blockType: 'map', latitude: '24.4386', longitude: 0, caption: '起点：东渡口。' },
  table: {
    blockType: 'table',
    htmlString: '<table border="1" width="100%"><tr><td>渡口</td><td>2.6 公里</td></tr></table>',
  },
  related: {
    blockType: 'related',
    articles: ['山城步道的故事', '画地图的邮递员'].map((title) => ({
      data: { title, publishUrl: 'https://example.com' },
    })),
  },
};

export const blocks = Object.fromEntries(
  Object.entries(samples).map(([name, sample]) => [
    name,
    <ContentBlock key={name} block={parseBlock(sample)} />,
  ]),
);
