/*
 * Serves two GET routes from data that is set up once, when the module loads. The page route
 * numbers the promotions and services with createOfferSection and sends both sections in one
 * reply, though its path names just the promotion label. The card route returns the prepared cards
 * object as it is. An unmatched page label gets a 404, while an unmatched card key or type gets an
 * ordinary object with an error text.
 */
import { get, respondWithError, type Service } from '../service.ts';

type Offer = { title: string; image: string; url?: string; isPinned?: boolean };

const promotions: Offer[] = [
  {
    title: '投票：海岸步道要不要装路灯',
    image: '{sandbox}/media/offer/check-square-e0633a.webp',
    url: 'zabro://article?id=64001',
    isPinned: true,
  },
  {
    title: '正在直播：末班渡轮离港',
    image: '{sandbox}/media/offer/broadcast-2a6fb0.webp',
    url: 'zabro://liveevent?code=harbour',
    isPinned: true,
  },
  {
    title: '小游戏：猜猜今晚的潮位',
    image: '{sandbox}/media/offer/waves-1f8a84.webp',
    url: '{website}/tides',
  },
  {
    title: '专题：山里来信',
    image: '{sandbox}/media/offer/mountains-5f7a3d.webp',
    url: '{website}/issue/9001',
  },
  {
    title: '明天开始：读者摄影赛',
    image: '{sandbox}/media/offer/camera-8552a8.webp',
    url: 'zabro://menu?name=影像',
  },
];

/**
 * A row holds title, icon name and link. The map step builds the image path, so 'fire-e0633a'
 * becomes '{sandbox}/media/service/fire-e0633a.webp'.
 */
const services: Offer[] = [
  ['天气', 'cloud-sun-3d86c6', '{website}/tides'],
  ['热榜', 'fire-e0633a', 'zabro://menu?name=热点'],
  ['直播', 'broadcast-2a6fb0', 'zabro://liveevent?code=harbour'],
  ['专题', 'books-8552a8', 'zabro://tab?name=专题'],
  ['博客', 'pencil-line-1f8a84', '{website}/bloggers'],
  ['通知中心的全部消息', 'bell-c2871f', 'zabro://tab?name=通知中心'],
].map(([title = '', icon, url]) => ({
  title,
  image: `{sandbox}/media/service/${icon}.webp`,
  url,
}));

/**
 * The offer is spread last, so its own values replace the defaults: a pinned promotion keeps
 * isPinned true, and one without the field gets false. IDs and order follow the array position.
 * With firstId 501, the third promotion gets ID 503 and order 3, so moving an entry changes both.
 * Services start at 601, which leaves room for 100 promotions before the IDs collide.
 */
const createOfferSection = (firstId: number, offers: readonly Offer[]) => ({
  items: offers.map((offer, at) => ({
    id: firstId + at,
    description: '',
    url: '',
    isPopUp: false,
    isPinned: false,
    order: at + 1,
    ...offer,
  })),
});

/**
 * The three service fields come after the spread, so a card can't override them. Card 802 has no
 * description or buttonText, and those keys are then absent from the reply.
 */
const cards = {
  serviceName: '周末去哪儿',
  destinations: [
    {
      id: 801,
      title: '沿着海岸走到灯塔：十二公里，一路都有风',
      description: '从旧渡口出发，三个补水点，两段台阶。带一件防风的外套，回程有末班渡轮。',
      image: '{sandbox}/media/sea/801.webp?v=w320r1',
      url: 'zabro://article?id=64001',
      buttonText: '查看路线',
    },
    {
      id: 802,
      title: '慢车进山',
      image: '{sandbox}/media/railway/802.webp?v=w320r1',
      url: 'zabro://article?id=1001',
    },
  ].map((card) => ({
    ...card,
    serviceName: '周末去哪儿',
    serviceColor: '#1f8a84',
    serviceIcon: '{sandbox}/media/service/compass-1f8a84.webp',
  })),
};

/** The site API: promotions and services by page label, and cards by service key. */
export const site: Service = () => [
  get('v2/pages/key/:label', ({ params: { label } }) =>
    label === 'zabro:main:promotion_entrance'
      ? {
          data: {
            'zabro:main:promotion_entrance': createOfferSection(501, promotions),
            'zabro:main:service_entrance': createOfferSection(601, services),
          },
        }
      : respondWithError(404, 'no such page'),
  ),
  get('v2/cards/key/:key/type/:type', ({ params: { key, type } }) =>
    key === 'weekend' && type === 'places'
      ? { data: cards }
      : { error: `no cards ${key} of type ${type}` },
  ),
];
