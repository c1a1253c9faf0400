/*
 * Builds one static page on which a tab selects the tide times of a day. The list of days is used
 * twice: it makes the buttons here, and as JSON it feeds the script in the page. The query
 * parameter `day` holds the selected index, and `show` derives tab, title and text from it on
 * load, after a click and on `popstate`.
 */
import { renderPage, vornix } from './page.ts';

/**
 * The script reads each row by position: day, night tide, day tide, advice. The index is the value
 * in the URL, so `?day=2` selects 周三 and sets the title 周三观潮. Without the parameter the index is
 * -1, no tab is selected and the section stays empty.
 */
const days = [
  [
    '周一',
    '00:42',
    '13:05',
    '潮头约半米，适合第一次来的人。老盐仓的石阶上站得下两百人，午后有树荫。',
  ],
  [
    '周二',
    '01:31',
    '13:52',
    '两股潮水在丁字坝前相遇，叠成一道斜线。带上望远镜，比站得近看得清楚。',
  ],
  ['周三', '02:18', '14:36', '本周最大的一次。江堤在涨潮前一小时封闭，公交二十七路临时改道。'],
  ['周四', '03:02', '15:19', '风从东面来，浪花会越过栏杆。相机请套防水袋，孩子请站在第二排。'],
  ['周五', '03:47', '16:01', '潮水在夕照里经过大桥，摄影爱好者通常从三点开始占位置。'],
] as const;

/** A single-page app. When the user selects a day, the page changes its title, and its URL with `pushState`. */
export const tides = renderPage(
  vornix,
  '本周观潮指南',
  `<style>
  [role=tablist]{display:flex;gap:8px;margin:16px 0}
  [role=tab]{flex:1;padding:8px 0;border:1px solid var(--line);border-radius:8px;background:none;color:inherit;font:inherit;font-size:15px}
  [aria-selected=true]{border-color:var(--own);background:var(--own);color:#fff}
  dl{display:flex;gap:32px;margin:0}dt{color:#888;font-size:14px}dd{margin:0;font-size:32px;font-weight:700;line-height:1.3}
  </style>
  <article><h1>本周观潮指南</h1><p>每天两次，江水倒流。选一天，看几点到江边最好。</p>
  <div role="tablist">${days.map(([day]) => `<button role="tab">${day}</button>`).join('')}</div>
  <section></section><p><a href="/">今日要闻</a> · <a href="zabro://tab?name=通知中心&amp;label=新闻">新闻通知</a></p>
  <p>潮水退去以后，<a href="http://northshore.localhost/">北岸骑行俱乐部</a>沿江堤出发。</p></article>
  <script>
  const days = ${JSON.stringify(days)};
  const tabs = [...document.querySelectorAll('[role=tab]')];
  function show() {
    const chosen = Number(new URLSearchParams(location.search).get('day') ?? -1);
    for (const [at, tab] of tabs.entries()) tab.ariaSelected = String(at === chosen);
    const [day, night, noon, advice] = days[chosen] ?? [];
    document.title = day ? day + '观潮' : '本周观潮指南';
    document.querySelector('section').innerHTML = day
      ? '<dl><div><dt>夜潮</dt><dd>' + night + '</dd></div><div><dt>日潮</dt><dd>' + noon + '</dd></div></dl><p>' + advice + '</p>'
      : '';
  }
  for (const [at, tab] of tabs.entries()) tab.onclick = () => {
    history.pushState({}, '', '?day=' + at);
    show();
  };
  addEventListener('popstate', show);
  show();
  </script>`,
);
