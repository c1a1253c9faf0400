import { CLIP_SECONDS } from '../images/video.ts';
import type { Story } from '../story.ts';

/** An article with every block type, to develop and test the article screen. */
export const coastWalk: Story & { blocks: object[] } = {
  title: '十二公里，一座城市的海岸线：步道全线贯通后的第一个周末',
  summary: '从渡口到灯塔，四段路、三处补水点和一场说来就来的阵雨。我们替你走完了全程。',
  body: [],
  author: '季南舟',
  tags: ['步道', '海岸', '周末'],
  scene: 'sea',
  blocks: [
    {
      blockType: 'summary',
      summary: [
        '全程12.3公里，平均步速约三个半小时。',
        '第二段有连续台阶，推婴儿车请走内侧车道。',
        '末班渡轮18:40开出，错过就要坐四十分钟公交。',
      ],
    },
    {
      blockType: 'text',
      htmlTokens: [
        [
          { type: 'text', content: '清晨六点半，渡口的铁门刚拉开一半，已经有人侧着身子挤了进去。' },
          { type: 'boldText', content: '海岸步道等了九年，最后四百米在上周五接通。' },
          { type: 'text', content: '从这天起，沿着海走，可以一直走到灯塔。' },
        ],
        [
          { type: 'text', content: '出发前不妨先读读' },
          { type: 'link', content: '山城步道的故事', link: '{website}/article/1010' },
          { type: 'text', content: '：那里的邮递员也画过一张地图。或者直接' },
          {
            type: 'boldLink',
            content: '搜索更多步道',
            link: '{website}/search/%E6%AD%A5%E9%81%93',
          },
          { type: 'text', content: '。' },
        ],
      ],
    },
    {
      blockType: 'imgtxt',
      image: {
        mediaId: 6400161,
        originalWidth: 1920,
        originalHeight: 1280,
        caption: '东渡口的铁门六点半打开，第一班船七点靠岸。',
        cdnUrl: '{sandbox}/media/sea/walk-ferry.webp',
      },
      htmlTokens: [
        [
          { type: 'text', content: '售票亭的阿姨说，这个周末卖掉的' },
          { type: 'link', content: '热豆浆', link: '{website}/post-64001.html' },
          { type: 'text', content: '，比过去一个月还多。' },
        ],
        [
          { type: 'text', content: '船期问值班室：' },
          { type: 'link', content: '0592-5550142', link: 'tel:+865925550142' },
          { type: 'text', content: '，也可以' },
          { type: 'link', content: '写信去问', link: 'mailto:ferry@vornix.localhost' },
          { type: 'text', content: '。' },
        ],
      ],
    },
    {
      blockType: 'map',
      latitude: 24.4386,
      longitude: 118.1102,
      caption: '起点：东渡口，步行五分钟可到地铁站。',
    },
    {
      blockType: 'table',
      htmlString: `<style>table{width:100%;border-collapse:collapse;font:15px/1.6 sans-serif;color:#333}th,td{padding:8px;border-bottom:1px solid #ddd;text-align:left}th{background:#f4f6f8}</style>
<table><tr><th>路段</th><th>长度</th><th>坡度</th><th>补水</th></tr>
<tr><td>渡口至榕树湾</td><td>2.6 公里</td><td>平缓</td><td>有</td></tr>
<tr><td>榕树湾至礁石台</td><td>3.1 公里</td><td>台阶</td><td>无</td></tr>
<tr><td>礁石台至旧船厂</td><td>4.2 公里</td><td>平缓</td><td>有</td></tr>
<tr><td>旧船厂至灯塔</td><td>2.4 公里</td><td>缓坡</td><td>有</td></tr></table>`,
    },
    {
      blockType: 'quote',
      message: '我在这儿钓了二十年鱼，今天头一次有人从左边走过来跟我打招呼。',
      author: '老钓客纪伯',
    },
    {
      blockType: 'gallery',
      images: [
        '渡口的第一班船',
        '榕树湾的台阶刚被雨洗过',
        '礁石台上等日出的人',
        '旧船厂改成了雨棚',
        '骑车的人要在这里下来推行',
        '卖仙草冻的小摊只在周末出现',
        '灯塔前的最后一个弯',
      ].map((caption, at) => ({
        mediaId: 6400150 + at,
        originalWidth: 1920,
        originalHeight: 1280,
        caption,
        cdnUrl: `{sandbox}/media/${at % 3 === 2 ? 'skyline' : 'sea'}/walk-${at}.webp`,
      })),
    },
    {
      blockType: 'motiongraphic',
      image: { cdnUrl: '{sandbox}/media/video/walk.mp4', caption: '四段路的一天：从晨雾到亮灯。' },
    },
    {
      blockType: 'self_host_video',
      type: 'self_host_video',
      videoId: 'walk-lighthouse',
      playerId: 'sandboxvx',
      duration: CLIP_SECONDS,
      thumbnails: {
        defaultQuality: '{sandbox}/media/sea/walk-lighthouse.webp?v=w640r16_9',
        highQuality: '{sandbox}/media/sea/walk-lighthouse.webp?v=w1280r16_9',
      },
    },
    {
      blockType: 'code',
      appDisplayMode: 'native',
      htmlString: `<svg viewBox="0 0 360 130" style="display:block;width:calc(100% - 6px);font:11px sans-serif"><path d="M0 100L40 92L90 96L120 58L160 30L200 62L250 88L300 80L360 46V110H0Z" fill="#8fc7d6"/><path d="M0 100L40 92L90 96L120 58L160 30L200 62L250 88L300 80L360 46" fill="none" stroke="#1f6f8b" stroke-width="3"/><text x="136" y="22">最高点 64 米</text><text x="0" y="126">渡口</text><text x="334" y="126">灯塔</text></svg>`,
    },
    {
      blockType: 'code',
      appDisplayMode: 'webview',
      image: {
        mediaId: 6400160,
        originalWidth: 1200,
        originalHeight: 600,
        caption: '互动问答：你适合走哪一段？',
        cdnUrl: '{sandbox}/media/mountain/walk-quiz.webp',
      },
      htmlString: `<div style="font:17px/1.8 sans-serif;padding:24px"><h2>你适合走哪一段？</h2><button onclick="a.textContent='渡口至榕树湾：平路，有树荫。'">带着孩子</button> <button onclick="a.textContent='榕树湾至礁石台：四百级台阶等着你。'">想出一身汗</button> <button onclick="a.textContent='旧船厂至灯塔：傍晚出发，正好亮灯。'">想看日落</button><p id="a"></p></div>`,
    },
    {
      blockType: 'text',
      htmlTokens: [
        [
          {
            type: 'text',
            content:
              '下午两点十分，阵雨来了。所有人跑进旧船厂的雨棚，陌生人之间忽然有了话说。雨停得和来时一样快，地上的水洼里立着一座倒过来的灯塔。',
          },
        ],
        [
          { type: 'text', content: '走过的人在评论里互相指路。谁回复了你，' },
          { type: 'link', content: '通知中心', link: 'zabro://tab?name=通知中心' },
          { type: 'text', content: '会告诉你。' },
        ],
      ],
    },
    {
      blockType: 'related',
      articles: [
        {
          data: { title: '重庆的山城步道，请来邮递员画地图', publishUrl: '{website}/article/1010' },
        },
        { data: { title: '有了导航，我为什么还带纸地图', publishUrl: '{website}/article/50007' } },
      ],
    },
  ],
};
