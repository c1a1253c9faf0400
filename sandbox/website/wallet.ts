/*
 * Builds a static wallet page whose two buttons talk to the app through `callApp`. Scanning waits
 * for the reply and shows the code only if there is a payload, while the coupon button sends a
 * deep link and ignores the reply.
 */
import { callAppScript } from './callApp.ts';
import { renderPage, vornix } from './page.ts';

/**
 * Finished text: shop or purpose, time and signed amount. The balance on the page is a separate
 * literal, so a new record doesn't change it.
 */
const records = [
  ['渡口咖啡', '昨天 08:12', '−32.00'],
  ['充值', '星期一 19:40', '+200.00'],
  ['半亩茶书店', '星期日 16:05', '−86.00'],
  ['海港电影院', '12月6日 20:31', '−45.00'],
] as const;

/**
 * The `output` element gets its frame and padding only when it isn't empty, so no box shows before
 * the first scan.
 */
export const wallet = renderPage(
  vornix,
  '我的钱包',
  `<style>
  .balance{margin:16px 0;padding:20px;border-radius:16px;color:#fff;background:linear-gradient(135deg,#f5821f,#c2410c)}
  .balance b{display:block;font-size:36px;line-height:1.3}
  nav{display:flex;gap:12px}nav button{flex:1;min-height:48px;font:inherit;color:inherit;background:none;border:1px solid var(--own);border-radius:10px}
  output:not(:empty){display:block;margin-top:16px;padding:12px;border:1px dashed var(--own);border-radius:10px;overflow-wrap:anywhere}
  li{display:flex;justify-content:space-between;padding:12px 0;border-bottom:1px solid var(--line)}li span{display:block}
  </style>
  <div class="balance">余额（元）<b>237.00</b></div>
  <nav><button id="scan">扫一扫付款</button><button id="coupons">我的优惠券</button></nav><output></output>
  <h2>最近的账单</h2>
  <ul>${records.map(([shop, time, amount]) => `<li><div>${shop}<span>${time}</span></div><b>${amount}</b></li>`).join('')}</ul>
  ${callAppScript}<script>
  document.querySelector('#scan').onclick = async () => {
    const { payload } = await callApp('SCAN_QR_CODE');
    if (payload) document.querySelector('output').value = '已读取收款码：' + payload.qrCodeValue;
  };
  document.querySelector('#coupons').onclick = () =>
    callApp('NAVIGATE_TO_APP_VIA_DEEPLINK', { link: 'zabro://coupon/home/coupons/available' });
  </script>`,
);
