/*
 * Builds photo stories as literals, with helpers that fill in media URLs, sizes and durations. The
 * array is evaluated once, when the module loads; `sections.ts` appends it to the section 文化, and
 * `createSampleNews` later adds IDs and publishing times. What a story shows beyond title, summary
 * and body sits in `detail`, whose fields override those of the API response. Two image formats
 * occur: the current one with `mediaId` and `cdnUrl`, and the legacy one with `media_id` and fixed
 * sizes, which only the last story uses.
 */
import { CLIP_SECONDS } from '../images/video.ts';
import type { Scene } from '../story.ts';
import type { SectionStory } from './sections.ts';

/** Creates an image. `name` may end with the image's size: "cliff-800x2400". */
const createImage = (mediaId: number, scene: Scene | 'lost', name: string, caption: string) => {
  // The size counts only at the very end of the name: "tide-line-3000x900" gives "3000" and "900".
  // A name without it, such as "tide-supper", doesn't match, and the empty array leaves both
  // variables undefined.
  const [, width, height] = /-(\d+)x(\d+)$/.exec(name) ?? [];
  // Without a width the spread adds nothing, so the size keys are absent rather than undefined.
  // The size stays part of the file name in `cdnUrl`.
  return {
    mediaId,
    ...(width && { originalWidth: Number(width), originalHeight: Number(height) }),
    caption,
    cdnUrl: `{sandbox}/media/${scene}/${name}.webp`,
  };
};

/**
 * Takes its parameters from `createImage`, so a change to that signature carries over to this
 * wrapper.
 */
const createImageBlock = (...of: Parameters<typeof createImage>) => ({
  blockType: 'image',
  image: createImage(...of),
});

/**
 * The result has no `blockType`. A caller that needs a block adds one, as the story with
 * "tide-return" does, while "lamp-change" goes straight into `detail.video`. That first call also
 * replaces the default duration with 3725, which in seconds is 1:02:05.
 */
const createVideo = (scene: Scene, videoId: string, duration = CLIP_SECONDS) => ({
  type: 'self_host_video',
  videoId,
  playerId: 'sandboxvx',
  duration,
  thumbnails: {
    defaultQuality: `{sandbox}/media/${scene}/${videoId}.webp?v=w640r16_9`,
    highQuality: `{sandbox}/media/${scene}/${videoId}.webp?v=w1280r16_9`,
  },
});

/**
 * These calls run while the module loads, before the end of the file is reached. They work because
 * `createLegacyPhoto` is a hoisted function declaration; as a `const` arrow function it would
 * throw here. In the third entry the later `type` overrides 'static', while size and `cdnUrl`
 * remain those of the photo, and `extra_content` describes the clip.
 */
const busStops = [
  createLegacyPhoto('7014001', 'railway', '第一块站牌是雨夜里捡的，上面的街如今在湖底。'),
  createLegacyPhoto('7014002', 'skyline', '“棉纺厂”站还在，棉纺厂不在了。'),
  {
    ...createLegacyPhoto('7014003', 'railway', '末班车司机替他报站。'),
    type: 'self_host_video',
    extra_content: {
      type: 'self_host_video',
      videoId: 'last-bus',
      duration: CLIP_SECONDS,
      thumbnail: '{sandbox}/media/railway/last-bus.webp?v=w640r16_9',
    },
  },
  createLegacyPhoto('7014004', 'museum', '博物馆借走了四十块，他每个月去看一次。'),
];

/** Photo stories with images of all aspect ratios, videos, and edge cases for the image viewer. */
export const photoStories: SectionStory[] = [
  {
    title: '退潮之后：礁石滩上的六个小时',
    summary: '海水退到最低处的那天，我们跟着三代赶海人走了一趟。',
    body: [],
    author: '沈砚秋',
    tags: ['赶海', '潮汐', '组图'],
    scene: 'sea',
    kind: 'photos',
    detail: {
      teaser: [
        '海水退到最低处的那天，我们跟着三代赶海人走了一趟。',
        '他们说，潮水只借给你六个小时，借的时候不问你是谁，收回去的时候也不问。',
      ],
      blocks: [
        {
          blockType: 'gallery',
          images: [
            createImage(
              7011001,
              'mountain',
              'tide-cliff-800x2400',
              '从崖顶到滩涂要下三百一十二级台阶。七十八岁的阿水婆每天走两趟，她说膝盖比天气预报准。',
            ),
            createImage(
              7011002,
              'sea',
              'tide-line-3000x900',
              '凌晨四点五十分，第一道沙脊露出水面。老人们不看表，只看远处那盏航标灯离水有多高：灯脚全露出来，就可以下滩；灯脚湿了一半，就该往回走。这条规矩传了多少年，没有人说得清。去年有两个外地来的年轻人舍不得满满一桶蛤蜊，多留了二十分钟，最后是坐着渔船回来的，桶留在了海里。阿水婆把这件事讲了很多遍，每讲一遍，那只桶就大一点。',
            ),
            createImage(7011003, 'market', 'tide-basket-1200x1200', '一只竹篮，装满算一天。'),
          ],
        },
        {
          blockType: 'text',
          htmlTokens: [[{ type: 'text', content: '滩上的人彼此不说话，只听见铲子碰到石头。' }]],
        },
        createImageBlock(7011004, 'kitchen', 'tide-supper', '回到家先喂猫，再煮面。'),
        {
          blockType: 'self_host_video',
          ...createVideo('sea', 'tide-return', 3725),
          caption: '涨潮只用了十一分钟。',
        },
        createImageBlock(
          7011005,
          'lost',
          'tide-album-1600x1000',
          '阿水婆年轻时的照片，被海水泡过一次。',
        ),
        {
          blockType: 'youtube',
          type: 'youtube',
          videoId: 'tide-song',
          duration: 125,
          thumbnails: { defaultQuality: '{sandbox}/media/festival/tide-song.webp?v=w640r16_9' },
          caption: '赶海人的调子，没有歌词。',
        },
      ],
    },
  },
  {
    title: '最后一次手动点亮：灯塔换灯记',
    summary: '一百零九年来，这盏灯第一次不需要人守着。',
    body: [
      '! 旧灯的透镜重一吨半，拆下来用了整整一天。',
      '! 守塔人把最后一页值班日志写满了才下楼。',
      '! 新灯只有饭碗大小，却能多照三海里。',
    ],
    author: '季南舟',
    tags: ['灯塔', '海岸', '组图'],
    scene: 'sea',
    kind: 'photos',
    detail: { detailPageTopDisplay: 'video', video: createVideo('sea', 'lamp-change') },
  },
  {
    title: '他们留下的字条',
    summary: '康复科走廊里有一面墙，贴着出院的人写给后来者的话。',
    body: [
      '! “第三周最难，过了就好。”',
      '! “食堂周四有红烧肉，记得提前问护士能不能吃。”',
      '! “我走着出去的。你也会。”',
    ],
    author: '许听澜',
    tags: ['医院', '康复', '组图'],
    scene: 'hospital',
    kind: 'photos',
    // Ads and comments would be inappropriate, because the story is about hospital patients.
    detail: { blockAd: true, blockComment: true },
  },
  {
    title: '旧站牌收藏家',
    summary: '四十年里，他替这座城市留住了六百一十三个地名。',
    body: [],
    author: '罗维佳',
    tags: ['公交', '收藏', '组图'],
    scene: 'railway',
    kind: 'photos',
    // An old story. The API returns its images both as blocks and in the former `photostory` format.
    detail: {
      lead: '四十年里，他替这座城市留住了六百一十三个地名。',
      blocks: [{ blockType: 'gallery', images: busStops }],
      photostory: busStops,
    },
  },
];

/**
 * `media_id` is a string and doubles as the file name, unlike the numeric `mediaId` of
 * `createImage`, where the name is separate.
 */
function createLegacyPhoto(media_id: string, scene: Scene, caption: string) {
  return {
    media_id,
    type: 'static',
    width: 1920,
    height: 1280,
    caption,
    cdnUrl: `{sandbox}/media/${scene}/${media_id}.webp`,
  };
}
