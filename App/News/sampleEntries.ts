/*
 * Builds article entries from fixed lists without any randomness, so the same `count` gives equal
 * entries on each call. The position of an entry selects its title, scene and display mode, and
 * also sets its ID and publish time, which goes back one hour per entry. Titles and modes both
 * repeat after five entries and so stay paired, while scenes repeat after seven.
 */
import type { ArticleEntry } from './entries';

const titles = [
  '停运十二年的小站重开，首趟列车只载了九名乘客',
  '一座城市的海岸线：步道全线贯通后的第一个周末',
  '咖啡豆涨价62%，你手里那杯为什么只贵了一元？',
  '凌晨四点的菜市场',
  '5G＋村医：山寨里的孕妇做检查，六十公里外的专家来“远程握手”，来回路上省下整整一天',
];
const scenes = ['railway', 'sea', 'chart', 'market', 'hospital', 'mountain', 'school'];
const modes = ['big_image', 'small_image', 'three_images', 'small_image', 'small_image'];

/**
 * The remainder wraps the position: with five titles, position 7 gives the title at index 2.
 * `items` must not be empty.
 */
const pick = <Item>(items: readonly Item[], at: number) => items[at % items.length] as Item;

/** Creates sample articles with different display modes, always in the same order. */
export const createSampleEntries = (count: number): ArticleEntry[] =>
  Array.from({ length: count }, (_, at) => {
    // Position 8 gives `/media/sea/8.webp`, and its thumbnails end in `8-0.webp` to `8-2.webp`.
    const image = { cdnUrl: `/media/${pick(scenes, at)}/${at}.webp` };
    const id = String(at + 1);
    return {
      type: 'article',
      id,
      data: {
        articleId: id,
        title: pick(titles, at),
        publishTime: 1_700_000_000 - at * 3600,
        mainCategory: '社会',
        mainCategoryId: '1',
        isSponsored: false,
        isFeatured: at % 4 === 0,
        contentType: 'article',
        displayMode: pick(modes, at),
        mainImage: image,
        originalImage: image,
        thumbnails: [image, image, image].map((one, index) => ({
          cdnUrl: one.cdnUrl.replace('.webp', `-${index}.webp`),
        })),
        imageCount: 1,
        tags: [
          { tagName: '城市', tagId: '1' },
          { tagName: '生活', tagId: '2' },
        ],
        authors: [],
        video: null,
        videoChannelId: '',
      },
    };
  });
