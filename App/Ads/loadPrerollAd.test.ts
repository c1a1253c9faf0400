import { loadPrerollAd, trackAdEvents } from './loadPrerollAd';

const vast = (ad: string) => `<?xml version="1.0"?><VAST version="3.0">${ad}</VAST>`;
const wrapper = (next: string, inside = '') =>
  vast(`<Ad><Wrapper><VASTAdTagURI><![CDATA[ ${next} ]]></VASTAdTagURI>${inside}</Wrapper></Ad>`);

const film = vast(`<!-- <Ad/> --><Ad id="7"><InLine><AdTitle>A &amp; B</AdTitle>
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

const asked = jest.spyOn(globalThis, 'fetch');
const addresses = () => asked.mock.calls.map(([url]) => String(url));
/** The servers answer in turn, the last one again and again. */
function answering(...answers: string[]) {
  asked.mockReset();
  asked.mockImplementation(
    async () => new Response(answers.length > 1 ? answers.shift() : answers[0]),
  );
}
const load = () =>
  loadPrerollAd(
    'https://ads.example/?url=[referrer_url]&t=[timestamp]',
    'https://x.example/article/1',
    new AbortController().signal,
  );

test('the film comes with its link, when it may be skipped, and all who want to hear of it', async () => {
  const own = '<Impression>http://b.example/seen</Impression>';
  answering(wrapper('https://b.example/vast?r=[timestamp]', own), film);
  const ad = await load();
  expect(ad).toMatchObject({
    adId: '7',
    url: 'https://a.example/854.mp4',
    link: 'http://a.example/shop',
    skipAfter: 15,
  });
  expect(addresses()).toEqual([
    expect.stringMatching(/\?url=https%3A%2F%2Fx\.example%2Farticle%2F1&t=\d+$/),
    expect.stringMatching(/vast\?r=\d+$/),
  ]);

  asked.mockClear();
  if (ad) trackAdEvents(ad, 'impression', 'start');
  expect(addresses()).toEqual([
    'https://b.example/seen',
    'https://a.example/seen?x=1&y=2',
    expect.stringMatching(/start\?\d+$/),
  ]);
});

test.each([
  ['the server has none', vast('')],
  ['there is no film that plays here', film.replaceAll('video/mp4', 'video/3gpp')],
  ['the answer is cut off', film.slice(0, film.indexOf('<MediaFile '))],
  ['it is no VAST', '{"errors":[]}'],
  ['the answer nests without end', '<a>'.repeat(20_000)],
  ['the next server has no web address', wrapper('file:///etc/hosts')],
])('no ad when %s', async (_, answer) => {
  answering(answer);
  expect(await load()).toBeUndefined();
});

test('servers may send on five times', async () => {
  const on = wrapper('https://b.example/');
  answering(on, on, on, on, on, film);
  expect(await load()).toBeDefined();
  answering(on);
  expect(await load()).toBeUndefined();
  expect(asked).toHaveBeenCalledTimes(6);
});
