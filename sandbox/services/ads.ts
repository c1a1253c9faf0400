import { CLIP_SECONDS } from '../images/video.ts';
import { get, respond, type Service } from '../service.ts';
import type { Scene } from '../story.ts';

/**
 * The ad server of the web app. The path is the ad unit, the query has the sizes and the targeting of the slot:
 *
 *   GET /api/ADS/123/news_app_lrec_1?size=300x250|320x480&channelId=19
 *
 * - 200 {width, height, html}: an ad. `html` is a page for an iframe. A tap opens the ad's link in a new window.
 * - 200 {width, height, html, event: {name, info}}: a tap posts `event` to the app. `info` is JSON with a `link`.
 * - 204: no ad. Gallery ads then fall back to their "_Default" unit.
 *
 * The app posts {playVideo} to the ad: true while the ad is visible.
 *
 *   GET /api/ADS/gampad/live/ads
 *
 * The preroll ad as VAST: the response is a wrapper that refers to the ad with the video.
 */
export const ads: Service = () => [
  get('gampad/live/ads', () => respond(200, wrapper, xml)),
  get('vast/film', () => respond(200, preroll, xml)),
  get('heard/:event', () => undefined),
  get('*', ({ path, query }) => {
    if (/_lrec_3$|(?<!_Default)_galleryad_/.test(path)) return undefined;
    const sizes = (query.size ?? '')
      .split('|')
      .map((size) => size.split('x').map(Number))
      .filter(([width = 0, height = 0]) => width > 0 && height > 0);
    const turn = [...`${path}${query.channelId ?? ''}`].reduce(
      (sum, letter) => sum + letter.charCodeAt(0),
      0,
    );
    const [width = 320, height = 480] = sizes[turn % sizes.length] ?? [];
    const event = /_articlead_|_splashad_|_detaillisting_1/.test(path)
      ? { name: 'action', info: JSON.stringify({ link: 'zabro://article?id=64001' }) }
      : undefined;
    const campaign = campaigns[turn % campaigns.length];
    const film = path.includes('_liveevent_') ? '{sandbox}/media/video/ad.mp4' : undefined;
    return (
      campaign && { width, height, html: createAdPage(campaign, width, height, event, film), event }
    );
  }),
];

type Campaign = {
  brand: string;
  line: string;
  action: string;
  scene: Scene;
  ground: string;
  ink: string;
};

/** The third and the last ad need their subject in the middle, because Home crops their images to a tall format. */
const campaigns: Campaign[] = [
  {
    brand: '半山茶铺',
    line: '今年的第一杯春茶，从雾里来',
    action: '去尝尝',
    scene: 'mountain',
    ground: '#e4f0e2',
    ink: '#1f4d3a',
  },
  {
    brand: '慢船旅行',
    line: '三天两夜，把手机交给海',
    action: '看航线',
    scene: 'sea',
    ground: '#dff0f6',
    ink: '#14465e',
  },
  {
    brand: '麦垄农场',
    line: '周六摘，周日到，田里直送',
    action: '订一箱',
    scene: 'farm',
    ground: '#fbf0cf',
    ink: '#6b4a10',
  },
  {
    brand: '夜航书店',
    line: '凌晨两点，还有一盏灯等你',
    action: '选本书',
    scene: 'skyline',
    ground: '#e4e3f5',
    ink: '#2e2a63',
  },
  {
    brand: '一刻钟厨房',
    line: '下班晚，也能吃上热的',
    action: '看菜谱',
    scene: 'kitchen',
    ground: '#fdeadb',
    ink: '#8a3518',
  },
  {
    brand: '林间露营',
    line: '帐篷已搭好，只差你的牙刷',
    action: '查日期',
    scene: 'forest',
    ground: '#e0ede6',
    ink: '#234a3c',
  },
];

function createAdPage(
  { brand, line, action, scene, ground, ink }: Campaign,
  width: number,
  height: number,
  event?: object,
  film?: string,
) {
  const isBanner = width > height * 2;
  const tap = event
    ? `href="#" onclick='parent.postMessage(${JSON.stringify(event).replaceAll("'", '&#39;')},"*");return false'`
    : 'href="{website}/pages/advertise" target="_blank" rel="noopener"';
  const scenery = film
    ? `<video muted loop playsinline src="${film}"></video><script>
onmessage=({data})=>document.querySelector("video")[data.playVideo?"play":"pause"]()</script>`
    : '<i></i>';
  return `<!doctype html><meta charset="utf-8"><style>
*{box-sizing:border-box;margin:0}
a{display:flex;flex-direction:${isBanner ? 'row' : 'column'};width:${width}px;height:${height}px;overflow:hidden;background:${ground};color:${ink};font-family:"PingFang SC","Noto Sans CJK SC",sans-serif;text-decoration:none}
i{flex:1;background:url({sandbox}/media/${scene}/${encodeURIComponent(brand)}.webp?v=w${Math.max(2 * width, 3 * height)}) center/cover}
video{flex:1;min-height:0;width:100%;object-fit:cover}
div{display:flex;${isBanner ? 'flex:2;' : ''}align-items:center;justify-content:space-between;gap:10px;padding:${isBanner ? '0 12px' : '12px 14px'}}
b{display:block;font-size:${isBanner ? 14 : 18}px}
p{${height < 80 ? 'display:none;' : ''}font-size:${isBanner ? 12 : 13}px;line-height:1.5;opacity:.8;text-wrap:balance}
span{flex:none;padding:6px 12px;border-radius:20px;background:${ink};color:#fff;font-size:13px}
</style><a ${tap}>${scenery}<div><section><b>${brand}</b><p>${line}</p></section><span>${action}</span></div></a>`;
}

const xml = { 'Content-Type': 'text/xml' };

const getTrackingUrl = (event: string) => `<![CDATA[{sandbox}/api/ADS/heard/${event}]]>`;
const tracking = ['start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete', 'skip']
  .map((event) => `<Tracking event="${event}">${getTrackingUrl(event)}</Tracking>`)
  .join('');

const createVast = (ad: string) => `<?xml version="1.0" encoding="UTF-8"?>
<VAST version="3.0"><Ad id="sandbox">${ad}</Ad></VAST>`;

const wrapper = createVast(`<Wrapper><AdSystem>Sandbox</AdSystem>
<VASTAdTagURI><![CDATA[{sandbox}/api/ADS/vast/film?correlator=[timestamp]]]></VASTAdTagURI>
<Impression>${getTrackingUrl('wrapper')}</Impression></Wrapper>`);

const preroll = createVast(`<InLine><AdSystem>Sandbox</AdSystem><AdTitle>慢船旅行</AdTitle>
<Impression>${getTrackingUrl('impression')}</Impression>
<Creatives><Creative><Linear skipoffset="00:00:05"><Duration>00:00:${CLIP_SECONDS}</Duration>
<TrackingEvents>${tracking}</TrackingEvents>
<VideoClicks><ClickThrough><![CDATA[{website}/pages/advertise]]></ClickThrough>
<ClickTracking>${getTrackingUrl('click')}</ClickTracking></VideoClicks>
<MediaFiles><MediaFile delivery="progressive" type="video/mp4" width="640" height="360"><![CDATA[{sandbox}/media/video/ad.mp4]]></MediaFile></MediaFiles>
</Linear></Creative></Creatives></InLine>`);
