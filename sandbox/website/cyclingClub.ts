/*
 * Holds two pages that are rendered once, when the module loads, and returns the rules page for
 * /rules and the route page for other paths.
 */
import { renderPage } from './page.ts';

const club = { name: '北岸骑行俱乐部', color: '#16806a' };

/**
 * The links deliberately differ in kind: a site path, phone, mail, an app scheme, an embedded
 * document, a device file and a new window. Removing one loses that case for whoever opens the
 * page in the app.
 */
const start = renderPage(
  club,
  '周末路线：沿江四十公里',
  `<article><h1>周末路线：沿江四十公里</h1>
  <p class="by">星期六 06:30 · 渡口钟楼集合</p>
  <p>从钟楼出发，先走三公里石板路，再上防汛堤。堤上没有红绿灯，也没有树，夏天请带足两升水。</p>
  <p>第二十公里处是老船厂，食堂对外开放，葱油拌面八元一碗。返程可以坐轮渡，自行车不另收费。</p>
  <h2>出发之前</h2>
  <ul>
  <li><a href="/rules">夜骑与天气规则</a></li>
  <li><a href="tel:+862155550142">打电话报名</a></li>
  <li><a href="mailto:ride@northshore.localhost">写信给领队</a></li>
  <li><a href="clubride://route/40">在骑行应用里打开路线</a></li>
  <li><a href="data:text/html,<h1>route</h1>">路线图（内嵌文件）</a></li>
  <li><a href="file:///sdcard/route.gpx">路线图（手机里的文件）</a></li>
  <li><a href="{website}/tides" target="_blank">Vornix：本周观潮指南</a></li>
  </ul></article>`,
);

/**
 * The title is much longer than the heading in the body, which shows how a header copes with long
 * text.
 */
const rules = renderPage(
  club,
  '北岸骑行俱乐部关于夜间集体骑行、跨江大桥通行以及极端天气临时取消活动的补充说明（二〇二六年修订版）',
  `<article><h1>夜骑与天气规则</h1>
  <p>日落以后，每辆车要有前后灯，队伍不超过十二人，领队与收尾的人都穿反光背心。</p>
  <p>大桥只在清晨五点到七点开放非机动车道。风力超过六级时活动自动取消，不再另行通知。</p></article>`,
);

/** A third-party website. */
export const renderCyclingClubPage = (path: string): string => (path === '/rules' ? rules : start);
