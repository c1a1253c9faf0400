/*
 * Checks the ad unit paths built from tags, and the video ad URL with its custom parameters.
 */
import { deviceInfo } from '@/Platform/deviceInfo';
import { getAdTag, getDefaultAdTag } from './adUnits';
import { configureAdVastUrl } from './configureAdVastUrl';

// The fallback keeps what follows the kind of ad. If nothing follows, it takes what comes before,
// so "top_lrec" ends in "lrectop_". If there is neither, the whole tag is repeated.
test.each([
  ['_lrec_1', '/123/news_app_lrec_1', '/123/news_app_Default_lrec_1'],
  [
    'x_LiveTab_ArticleAd_3',
    '/123/news_appx_LiveTab_ArticleAd_3',
    '/123/news_app_Default_LiveTab_ArticleAd_3',
  ],
  ['/9/other_galleryad_1', '/9/other_galleryad_1', '/123/news_app_Default_galleryad_1'],
  ['top_lrec', '/123/news_apptop_lrec', '/123/news_app_Default_lrectop_'],
  ['lrec', '/123/news_applrec', '/123/news_app_Default_lreclrec'],
  ['_splashad_1', '/123/news_app_splashad_1', ''],
  ['', '', ''],
])('the tag "%s" stands for the ad unit "%s" with the fallback "%s"', (tag, unit, fallback) => {
  expect(getAdTag(tag)).toBe(unit);
  expect(getDefaultAdTag(tag)).toBe(fallback);
});

test.each([
  ['https://ads.example/vast', 'https://ads.example/vast?'],
  ['https://ads.example/1/Zabro/x?sz=1', 'https://ads.example/1/newsZabro/x?sz=1&'],
])('the VAST URL of a preroll ad: %s', (prerollVastUrl, start) => {
  // Fixed version values keep the expected parameters independent of the device info.
  jest.replaceProperty(deviceInfo, 'appVersion', '1.2.3');
  jest.replaceProperty(deviceInfo, 'buildNumber', '45');
  const url = configureAdVastUrl({ VIDEO: { prerollVastUrl } }, { video_id: 7, is_live: true });
  const [base, params = ''] = url.split('cust_params=');
  expect(base).toBe(start);
  expect(decodeURIComponent(params)).toBe(
    'channel_id=&article_id=&video_channel_id=&video_id=7&zone_id=&is_live=1&app_version_name=1.2.3&app_version_code=45',
  );
  // The raw text must have no "&" or "=", otherwise the ad server would read the custom parameters
  // as separate parameters of the URL.
  expect(params).not.toMatch(/[&=]/);
});
