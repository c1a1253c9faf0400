/*
 * Renders one page with a list of app links. Its script runs in the browser and, unless the user
 * agent names a phone or tablet, points each link at localhost on the page's own port, with the
 * original link encoded in the link parameter.
 */
import { renderPage, vornix } from './page.ts';

/**
 * Labels and links go into the markup unescaped, so they must not contain quotes, ampersands or
 * angle brackets.
 */
const links = {
  文章: 'zabro://article?id=1001',
  图片故事: 'zabro://photostory?id=7011',
  专题: 'zabro://issue?id=9001',
  节目: 'zabro://videodetail?id=7001',
  搜索: 'zabro://search?keyword=海岸',
  首页频道: 'zabro://menu?name=首页',
};

/** Deep links. Phones open the app, desktop browsers open the web build. */
export const deepLinks = renderPage(
  vornix,
  '打开应用的链接',
  `<h1>打开应用的链接</h1><p>手机会直接打开应用；在电脑上，浏览器会打开网页版。</p>
  <ul>${Object.entries(links)
    .map(
      ([title, link]) =>
        `<li><a href="${link}"><div><b>${title}</b><span>${link}</span></div></a></li>`,
    )
    .join('')}</ul>
  <script>
  const isPhone = /Android|iPhone|iPad/.test(navigator.userAgent);
  if (!isPhone) for (const link of document.querySelectorAll('li a'))
    link.href = 'http://localhost:' + location.port + '/?link=' + encodeURIComponent(link.getAttribute('href'));
  </script>`,
);
