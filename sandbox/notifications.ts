/*
 * Creates the initial content of the notification feeds. Samples state an age instead of a time,
 * and `createSampleActivityGroups` turns them into groups: it picks the feed's samples, translates
 * the texts of newer-format activities into both Chinese scripts, computes timestamps from the
 * sandbox's start, and sorts. The user feed is written by hand in two formats, which `version`
 * tells apart; the news feed is derived from the sample stories.
 */
import { type Activity, type ActivityGroup, formatTimestamp } from './activityFeeds.ts';
import { createSampleNews } from './news/sampleNews.ts';
import { loadTraditionalConverter } from './traditionalChinese.ts';

/**
 * In milliseconds, like `Sample.age`.
 */
const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** Activities that the app shows as one notification. `age` is the time since the last activity, in milliseconds. */
type Sample = { age: number; activities: Activity[]; isRead?: boolean; actors?: number };

/**
 * Asks for a small 4:3 variant, 320 pixels wide.
 */
const getImageUrl = (scene: string, name: string) =>
  `{sandbox}/media/${scene}/${name}.webp?v=w320r4_3`;

/** Creates one activity per user, for groups such as "three users liked …". */
const createActivityPerActor = (names: string[], activity: Activity): Activity[] =>
  names.map((actorName) => ({ actorName, ...activity }));

/** Notifications of the older format, sorted by action code. */
const legacySamples: Sample[] = [
  {
    age: 30_000,
    activities: createActivityPerActor(['邱见微'], {
      actionCode: 1,
      parentContent: '礁石台那四百级台阶，膝盖不好的人能绕开吗？',
      objectUrl: '{website}/article/64001',
      objectImgUrl: getImageUrl('sea', 'walk-2'),
      deepLink: 'zabro://article?id=64001',
    }),
  },
  {
    age: 12 * 60_000,
    activities: createActivityPerActor(['老钓客纪伯', '半亩茶', '渡船老纪'], {
      actionCode: 2,
      parentContent: '灯塔晚上几点亮？',
      objectUrl: '{website}/article/64001',
      objectImgUrl: getImageUrl('sea', 'walk-6'),
      deepLink: 'zabro://article?id=64001',
    }),
  },
  {
    age: 2 * HOUR,
    // This notification has no deep link, so it opens the article.
    activities: createActivityPerActor(['旁听席'], {
      actionCode: 3,
      title: '停运十二年的慢车今早回来了',
      objectUrl: '{website}/article/1001',
      objectImgUrl: getImageUrl('railway', '1001'),
    }),
  },
  {
    age: 5 * HOUR,
    isRead: true,
    activities: createActivityPerActor(['夜班护士长', '雪线以上'], {
      actionCode: 4,
      parentContent: '站台上那位打鼓的老先生，我小时候就见过他。',
      deepLink: 'zabro://article?id=1001',
    }),
  },
  {
    age: 9 * HOUR,
    activities: createActivityPerActor(['灶台边的安婆婆'], {
      actionCode: 5,
      title: '冬至前的最后一坛酸菜',
      objectImgUrl: getImageUrl('kitchen', 'pickles'),
      deepLink: 'zabro://tab?name=主页',
    }),
  },
  {
    age: DAY + HOUR,
    activities: createActivityPerActor(['五线谱裁缝', '楼道广播站'], {
      actionCode: 6,
      title: '一架自己磨镜片的望远镜',
      clapCount: 36,
      deepLink: 'zabro://tab?name=我的',
    }),
  },
  {
    age: 2 * DAY,
    isRead: true,
    activities: createActivityPerActor(['钟表铺傅三'], {
      actionCode: 7,
      title: '修快的，也修慢的',
      deepLink: 'zabro://tab?name=我的',
    }),
  },
  // The app doesn't know action code 8, so it must hide this notification.
  {
    age: 2 * DAY,
    activities: createActivityPerActor(['校对员老秦'], { actionCode: 8, title: '错别字' }),
  },
];

/**
 * `localize` translates only activities that have a version, so a newer-format sample created
 * without this call would keep plain strings. The version comes first in the literal, so one set
 * in the activity itself would win.
 */
const addFormatVersion = (activity: Activity): Activity => ({ version: '2.0', ...activity });

/**
 * Every third image, starting with the first, shows the skyline and the rest the sea; the second
 * is marked as a video. With five photos, 0 and 3 are skyline, while 1, 2 and 4 are sea. The
 * caller adds the version.
 */
const createPhotosAddedActivity = (photoCount: number) => ({
  style: 4,
  icon: 'ugcAlbum',
  contents: '{ActorName}在相册“潮间带”里放了新照片',
  data: { ActorName: '候鸟记录本' },
  images: Array.from({ length: photoCount }, (_, at) => ({
    url: getImageUrl(at % 3 ? 'sea' : 'skyline', `walk-${at}`),
    isVideo: at === 1,
  })),
  url: 'zabro://article?id=64001',
});

/** Notifications of the newer format, sorted by style, the general style last. */
const styledSamples: Sample[] = [
  {
    age: 3 * HOUR,
    activities: [
      addFormatVersion({
        style: 1,
        icon: 'walletCoupon',
        titles: '一张咖啡券等着你',
        contents: '{shop}送给{ActorName}一杯手冲，{days}天内有效，在任何一家分店都可以兑换。',
        data: { shop: '渡口咖啡', ActorName: '你', days: '7', buttonText: '查看' },
        url: 'zabro://coupon/coupons/42',
      }),
    ],
  },
  {
    age: 4 * HOUR,
    actors: 4,
    activities: ['半亩茶', '苔藓观察员', '铁道边的小满', '慢递邮局'].map((ActorName) =>
      addFormatVersion({
        style: 2,
        icon: 'reply',
        contents: '{ActorName}回复了你在海岸步道下的评论',
        data: { ActorName },
        images: [{ url: getImageUrl('forest', 'moss'), isVideo: true }],
        url: 'zabro://article?id=64001',
      }),
    ),
  },
  {
    age: 26 * HOUR,
    activities: [
      addFormatVersion({
        style: 3,
        icon: 'event',
        contents: '你关注的直播今晚开始',
        data: { refName: '港口今夜：末班渡轮离港之后，灯塔第一次对公众开放到午夜' },
        images: [{ url: getImageUrl('skyline', 'harbour'), isVideo: true }],
        url: 'zabro://liveevent?code=harbour',
      }),
    ],
  },
  ...[5, 6, 7].map((photoCount) => ({
    age: (2 + photoCount) * DAY,
    activities: [addFormatVersion(createPhotosAddedActivity(photoCount))],
  })),
  {
    age: 11 * DAY,
    isRead: true,
    activities: [
      addFormatVersion({
        style: 0,
        icon: 'https://www.vornix.localhost/gone.png',
        titles: '会员条款有更新，请在下次使用积分之前读一读新的第三条和第七条',
        contents: '积分的有效期从一年延长到两年。',
      }),
    ],
  },
];

/**
 * `localize` leaves exactly this text untranslated, so `contents` arrives as a plain string where
 * the app expects a map from script to text.
 */
const invalidSample = {
  age: HOUR,
  activities: [addFormatVersion({ style: 0, contents: 'no map' })],
};

/**
 * Turns the 60 newest stories into one notification each. `publishedAt` is in seconds, hence the
 * factor 1000; the newest story is about three minutes old. The first six are unread, because `at
 * > 5` starts with the seventh.
 */
const createNewsNotifications = (sandboxStartedAt: Date): Sample[] =>
  createSampleNews(sandboxStartedAt)
    .stories.slice(0, 60)
    .map(({ id, title, scene, section, publishedAt }, at) => ({
      age: sandboxStartedAt.getTime() - publishedAt * 1000,
      isRead: at > 5,
      activities: [
        addFormatVersion({
          style: 2,
          icon: 'general',
          contents: '{section}：{title}',
          data: { section: section.name, title },
          images: [{ url: getImageUrl(scene, String(id)), isVideo: false }],
          url: `zabro://article?id=${id}`,
        }),
      ],
    }));

/**
 * The keys are the feed names. Values are functions, since the ages of news depend on the start
 * time; `userfeed` ignores it.
 */
const samples: Record<string, (sandboxStartedAt: Date) => Sample[]> = {
  userfeed: () => [...legacySamples, ...styledSamples, invalidSample],
  newsfeed: createNewsNotifications,
};

/** Returns the initial notifications of a feed, newest first. */
export async function createSampleActivityGroups(
  feed: string,
  sandboxStartedAt: Date,
): Promise<ActivityGroup[]> {
  // Loaded before the samples are looked up, so even an unknown feed waits for it and fails if
  // loading fails.
  const convert = await loadTraditionalConverter();
  // Going through JSON lets a converter of strings handle `data`, an object, as well as plain
  // text. The converter must leave quotes, braces and the keys in `data` intact, because
  // placeholders such as `{ActorName}` refer to those keys.
  const inBothScripts = (text: unknown) => {
    const changed = JSON.parse(convert(JSON.stringify(text)));
    // Both Traditional entries share one converted value, so changing one in place would change
    // the other.
    return { 'zh-Hans': text, 'zh-Hant-TW': changed, zh_hk: changed };
  };
  // Rebuilds the activity field by field. In a versioned activity, `titles`, `contents` and `data`
  // become maps: `contents` "你关注的直播今晚开始" turns into an object with that text under "zh-Hans" and
  // the converted text under the other two keys. Other fields, and legacy activities as a whole,
  // pass unchanged.
  const localize = (activity: Activity) =>
    Object.fromEntries(
      Object.entries(activity).map(([name, value]) =>
        activity.version && ['titles', 'contents', 'data'].includes(name) && value !== 'no map'
          ? [name, inBothScripts(value)]
          : [name, value],
      ),
    );
  // IDs are given before sorting, so they follow the sample's place in the list, not its age: the
  // invalid sample is "userfeed-16" but ends up third, after those of 30 seconds and 12 minutes.
  // `actor_count` comes from `actors`, not from the number of activities. Sorting compares text,
  // so `formatTimestamp` must return strings whose order is that of time. An unknown feed gives an
  // empty list.
  return (samples[feed]?.(sandboxStartedAt) ?? [])
    .map(({ age, activities, isRead = false, actors = 1 }, at) => ({
      id: `${feed}-${at + 1}`,
      activities: activities.map(localize),
      actor_count: actors,
      updated_at: formatTimestamp(new Date(sandboxStartedAt.getTime() - age)),
      is_read: isRead,
      is_seen: isRead,
    }))
    .sort((one, other) => other.updated_at.localeCompare(one.updated_at));
}
