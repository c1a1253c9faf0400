import { renderPage, vornix } from './page.ts';

/** The publisher's "About us" page. */
export const about = renderPage(
  vornix,
  '关于我们',
  `<article><h1>把远处的事，讲给近处的人听</h1><p class="by">Vornix 编辑部</p>
<p>Vornix 创办于二〇〇九年，从一间租来的渡口仓库起步，第一期只有四篇报道和一张潮汐表。今天，一百二十位记者、编辑和摄影师分布在十一座城市，每天早上六点开第一次选题会。</p>
<img src="{sandbox}/media/newsroom/about.webp?v=w800" alt="编辑部的早晨">
<h2>我们怎样做新闻</h2>
<ul>
<li><b>两个来源</b>每一个关键事实至少由两个互不相干的来源证实，否则不发。</li>
<li><b>写明来处</b>引用的数据附上原始文件；图片注明拍摄的时间和地点。</li>
<li><b>公开更正</b>错了就改，改动写在文章末尾，不悄悄替换。</li>
</ul>
<h2>谁在出钱</h2>
<p>收入的六成来自会员，其余来自广告。广告部与编辑部不在同一层楼，也不参加选题会。</p>
<h2>和我们联系</h2>
<p>线索请寄 <a href="mailto:news@vornix.localhost">news@vornix.localhost</a>，应用的使用问题请写信到 <a href="mailto:help@vornix.localhost">help@vornix.localhost</a>。工作日四小时内回复。</p></article>`,
);
