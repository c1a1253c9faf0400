/*
 * Assembles a fixed list of issue blocks: two code blocks, a single image, one gallery per title
 * with a growing number of images, and an album without sizes. `createSampleImages` supplies the
 * pictures from the captions in `day`, and the album then replaces their IDs and URLs.
 */
import { ORIGINAL } from '../images/sceneImage.ts';

const day = [
  '五点四十分，灯塔的灯灭了，海还没有亮。',
  '第一班渡轮离岸，船尾跟着一群海鸥。',
  '潮水退到礁石下面，赶海的人弯着腰走。',
  '正午，调度台上只有风扇在响。',
  '一艘集装箱船排队进港，从岸上看一动不动。',
  '下午四点，放学的孩子来看船。',
  '渔船回来了，鱼还在跳，价钱已经谈好。',
  '天黑了。灯塔又亮起来，十二秒一闪。',
];

/**
 * The title's position sets the gallery's length: the first has one image, the eighth all eight.
 * `day` has eight captions, so a ninth title would need a ninth caption to keep growing.
 */
const titles = [
  '一张照片里的海',
  '出港与归港',
  '早晨、中午和晚上',
  '四个守灯人的窗口',
  '潮水写的日记',
  '码头上的六双手',
  '从渡轮看见的城市',
  '灯塔的一天',
];

const sized = { originalWidth: ORIGINAL.width, originalHeight: ORIGINAL.height };

/**
 * `count` is part of ID and URL: the last of three images gets 900400302 and "day-3-2". IDs below
 * 900400100 are left to blocks that set their own. Passing `{}` as `sizeFields` omits the sizes.
 */
const createSampleImages = (count: number, sizeFields: object = sized) =>
  day.slice(0, count).map((caption, at) => ({
    mediaId: 900_400_000 + count * 100 + at,
    ...sizeFields,
    caption,
    cdnUrl: `{sandbox}/media/sea/day-${count}-${at}.webp`,
  }));

/** The blocks of an issue with every block type, to develop and test the issue screen. */
export const seaGalleries: object[] = [
  {
    blockType: 'code',
    appDisplayMode: 'native',
    htmlString: `<svg viewBox="0 0 360 120" style="display:block;width:calc(100% - 6px);font:11px sans-serif"><path d="M0 70Q45 10 90 60T180 60T270 60T360 50V104H0Z" fill="#8fc7d6"/><text x="26" y="22">06:12 涨潮</text><text x="206" y="22">18:35 涨潮</text><text x="0" y="118">今天的潮水</text></svg>`,
  },
  {
    blockType: 'code',
    appDisplayMode: 'webview',
    image: {
      mediaId: 900_400_001,
      originalWidth: 1200,
      originalHeight: 600,
      caption: '听一听：不同的船有不同的汽笛',
      cdnUrl: '{sandbox}/media/sea/horns.webp',
    },
    htmlString: `<div style="font:17px/1.8 sans-serif;padding:24px"><h2>谁在鸣笛？</h2><button onclick="a.textContent='一长声：渡轮要离岸了。'">呜——</button> <button onclick="a.textContent='三短声：这艘船正在倒退。'">呜呜呜</button><p id="a"></p></div>`,
  },
  { blockType: 'image', image: createSampleImages(1, {})[0] },
  ...titles.map((title, at) => ({
    blockType: 'gallery',
    title,
    images: createSampleImages(at + 1),
  })),
  {
    blockType: 'gallery',
    title: '老相册：尺寸已经没人记得，第三张再也找不到了',
    images: createSampleImages(5, {}).map((picture, at) => ({
      ...picture,
      mediaId: 900_400_010 + at,
      cdnUrl: `{sandbox}/media/${at === 2 ? 'lost' : 'sea'}/album-${at}.webp`,
    })),
  },
];
