/*
 * Tests loading and tracking of preroll ads against a mocked `fetch`. The helpers build VAST
 * responses, `mockResponses` queues them, and `load` requests an ad with fixed URLs. The tests
 * then check the returned ad and the URLs that were requested, so each one has to queue its
 * responses before it calls `load`.
 */
import { loadPrerollAd, trackAdEvents } from './loadPrerollAd';

const vast = (ad: string) => `<?xml version="1.0"?><VAST version="3.0">${ad}</VAST>`;
const wrapper = (next: string, inside = '') =>
  vast(`<Ad><Wrapper><VASTAdTagURI><![CDATA[ ${next} ]]></VASTAdTagURI>${inside}</Wrapper></Ad>`);

/**
 * Contains entries that must be ignored: an `Ad` in a comment, an impression that isn't an HTTP
 * URL, and a "start" event outside `Linear`.
 */
const videoAd = vast(`<!-- <Ad/> --><Ad id="7"><InLine><AdTitle>A &amp; B</AdTitle>
<Impression>https://a.example/seen?x=1&amp;y=2</Impression><Impression>javascript:alert(1)</Impression>
<Creatives><Creative><Linear skipoffset="25%"><Duration>00:01:00</Duration>
<TrackingEvents><Tracking event="start">https://a.example/start?[CACHEBUSTING]</Tracking></TrackingEvents>
<VideoClicks><ClickThrough> http://a.example/shop </ClickThrough></VideoClicks>
<MediaFiles>
<MediaFile type="video/webm" width="640">https://a.example/640.webm</MediaFile>
<MediaFile type="video/mp4" width="1920">https://a.example/1920.mp4</MediaFile>
<MediaFile type='video/mp4' width='854'>https://a.example/854.mp4</MediaFile>
</MediaFiles></Linear></Creative><Creative><CompanionAds><Companion><TrackingEvents>
<Tracking event="start">https://a.example/banner</Tracking></TrackingEvents></Companion></CompanionAds></Creative>
</Creatives></InLine></Ad>`);

const fetchMock = jest.spyOn(globalThis, 'fetch');
const getRequestedUrls = () => fetchMock.mock.calls.map(([url]) => String(url));
/** Mocks the responses to the next requests, in order. All further requests get the last response. */
function mockResponses(...responses: string[]) {
  // Also clears the recorded calls, so call counts start at zero here.
  fetchMock.mockReset();
  // Creates a new `Response` for each request, because a body can be read only once.
  fetchMock.mockImplementation(
    async () => new Response(responses.length > 1 ? responses.shift() : responses[0]),
  );
}
const load = () =>
  loadPrerollAd(
    'https://ads.example/?url=[referrer_url]&t=[timestamp]',
    'https://x.example/article/1',
    new AbortController().signal,
  );

test('a preroll ad has its link, skip time and tracking URLs', async () => {
  const impression = '<Impression>http://b.example/seen</Impression>';
  mockResponses(wrapper('https://b.example/vast?r=[timestamp]', impression), videoAd);
  const ad = await load();
  // The 854 pixel file wins: it is 214 pixels from the preferred 640, and the 1920 one is 1280
  // away. The WebM file matches exactly but isn't MP4. Skipping starts after 25% of 60 seconds,
  // which is 15.
  expect(ad).toMatchObject({
    adId: '7',
    url: 'https://a.example/854.mp4',
    link: 'http://a.example/shop',
    skipAfter: 15,
  });
  expect(getRequestedUrls()).toEqual([
    expect.stringMatching(/\?url=https%3A%2F%2Fx\.example%2Farticle%2F1&t=\d+$/),
    expect.stringMatching(/vast\?r=\d+$/),
  ]);

  // Forgets the two ad requests but keeps the mocked responses, so the next check sees only
  // tracking requests.
  fetchMock.mockClear();
  if (ad) trackAdEvents(ad, 'impression', 'start');
  // The wrapper's impression comes first and now uses HTTPS, like the first ad request.
  expect(getRequestedUrls()).toEqual([
    'https://b.example/seen',
    'https://a.example/seen?x=1&y=2',
    expect.stringMatching(/start\?\d+$/),
  ]);
});

test.each([
  ['the server has no ad', vast('')],
  ['the video format is not supported', videoAd.replaceAll('video/mp4', 'video/3gpp')],
  ['the response is incomplete', videoAd.slice(0, videoAd.indexOf('<MediaFile '))],
  ['the response is not VAST', '{"errors":[]}'],
  ['the response is nested too deeply', '<a>'.repeat(20_000)],
  ['the next URL is not an HTTP URL', wrapper('file:///etc/hosts')],
])('returns undefined if %s', async (_, response) => {
  mockResponses(response);
  expect(await load()).toBeUndefined();
});

test('up to five wrappers are followed', async () => {
  const wrapped = wrapper('https://b.example/');
  // Five wrappers and the video take six requests, the most that one load makes.
  mockResponses(wrapped, wrapped, wrapped, wrapped, wrapped, videoAd);
  expect(await load()).toBeDefined();
  // The last response repeats, so the wrappers never end and loading stops after the sixth
  // request.
  mockResponses(wrapped);
  expect(await load()).toBeUndefined();
  expect(fetchMock).toHaveBeenCalledTimes(6);
});
