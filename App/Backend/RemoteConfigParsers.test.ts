/*
 * Tests how the flat string values of the remote config become typed app settings and ad slots.
 * Both parsers get keys with a prefix, as the server sends them. The tables separate two outcomes:
 * a single unusable setting is left out, while a config that can't be relied on as a whole throws.
 */
import { parseAdConfigData, parseAppConfigData } from './RemoteConfigParsers';

/**
 * The parser throws unless both prompts have at least one key, so the cases below add these to
 * reach the setting under test.
 */
const prompts = { appConfig_softUpdate_version: '0', appConfig_forceUpdate_version: '0' };

// Each row has a key without its prefix, the value as sent, and what it adds to the result. An
// empty string becomes 0 for a number, stays empty for a text and drops a list. Only the `message`
// of an update prompt has its escaped line breaks converted.
test.each([
  // A later version of the app may know this setting. It would restore a stored value without checking its type.
  ['newThing', '["a"]', {}],
  ['popUpReview_firstShowDuration', '7', { popUpReview: { firstShowDuration: 7 } }],
  ['popUpReview_firstShowDuration', '', { popUpReview: { firstShowDuration: 0 } }],
  ['popUpReview_firstShowDuration', 'soon', {}],
  ['popUpReview_enable', 'true', { popUpReview: { enable: true } }],
  ['popUpReview_enable', '1', { popUpReview: { enable: true } }],
  ['appLinks_about_link', '', { appLinks: { about: { link: '' } } }],
  // This key must stay a string, because it has more digits than a number can store.
  [
    'accessControl_webviewEvents',
    '12345678901234567890123456789012',
    { accessControl: { webviewEvents: '12345678901234567890123456789012' } },
  ],
  ['share_sponsorMessage', 'a\\nb', { share: { sponsorMessage: 'a\\nb' } }],
  ['softUpdate_message', 'a\\nb', { softUpdate: { version: 0, message: 'a\nb' } }],
  ['domainExternalHandle', '["a.b", "c.d"]', { domainExternalHandle: ['a.b', 'c.d'] }],
  ['domainExternalHandle', '[]', { domainExternalHandle: [] }],
  ['domainExternalHandle', '', {}],
  ['domainExternalHandle', '{}', {}],
  ['domainExternalHandle', 'null', {}],
  [
    'notificationCenterTabs',
    '[{"label": "新闻", "feed": "newsfeed"}, {"feed": "?"}]',
    { notificationCenterTabs: [{ label: '新闻', feed: 'newsfeed' }] },
  ],
  ['video', 'off', {}],
  ['constructor_prototype_isAdmin', 'true', {}],
])('%s set to "%s"', (key, value, expected) => {
  const config = parseAppConfigData({ ...prompts, [`appConfig_${key}`]: value });
  // The spread is shallow: a row that expects `softUpdate` replaces the whole object, so it has to
  // repeat the version.
  expect(config).toEqual({ softUpdate: { version: 0 }, forceUpdate: { version: 0 }, ...expected });
  // The last key turns into the path `constructor.prototype.isAdmin`. Following it through
  // inherited properties would end at `Object.prototype` and give the property to every object.
  expect({}).not.toHaveProperty('isAdmin');
});

test('an update prompt with an invalid version is ignored, but other values are used', () => {
  // "1.2.0" is not a number, so both versions are dropped. Their keys still count as present,
  // because that check runs before the undefined values are filtered out.
  const values = { appConfig_softUpdate_version: '1.2.0', appConfig_forceUpdate_version: '1.2.0' };
  expect(parseAppConfigData({ ...values, appConfig_ugcMenuType: '10' })).toEqual({
    ugcMenuType: 10,
  });
});

// The list "a.b, c.d" is not JSON at all, whereas "LOGIN" in quotes is valid JSON of the wrong
// type.
test.each([
  ['no update prompts', {}],
  ['an invalid list', { ...prompts, appConfig_domainExternalHandle: 'a.b, c.d' }],
  // Replacing this value with an empty list would let web pages send requests like "LOGIN" without an access pass.
  [
    'a string in place of a list',
    { ...prompts, appConfig_accessControl_webviewEventsEnabled: '"LOGIN"' },
  ],
])('an app config with %s throws', (_, values) => {
  expect(() => parseAppConfigData(values)).toThrow();
});

const slotValues = { name: '_ad', pos: '1...5', sizes: '[[300, 250]]' };
/**
 * Flattens the table into keys such as `adConfig_LIST_CATEGORY_35_pos_2`. The parser must keep 35
 * in the placement's name but read the final 2 as a slot number.
 */
const ads = Object.fromEntries(
  Object.entries({
    OPENING_SPLASH: { name: '_splash' },
    VIDEO_PREROLL_VASTURL: { name: 'https://ads/preroll' },
    PHOTOSTORY_DEFAULT: slotValues,
    ARTICLE_DETAIL_DEFAULT: slotValues,
    PHOTOSTORY_OVERLAY_AD: slotValues,
    LIST_CATEGORY_35: { pos_1: '4', pos_2: '13...9', sizes_1: '[[300, 250]]', sizes_2: '[[1, 2]]' },
  }).flatMap(([placement, fields]) =>
    Object.entries(fields).map(([name, value]) => [`adConfig_${placement}_${name}`, value]),
  ),
);

test('remote ads are parsed into ad slots', () => {
  const slot = { adTag: '_ad', positions: '1...5', sizes: [[300, 250]] };
  // The list's positions are numbered, so its ad tags come from the slot number instead of a name.
  // `LIVE_EVENT` is undefined here, which `toEqual` treats like a missing key.
  expect(parseAdConfigData(ads)).toEqual({
    SPLASH: { adTag: '_splash' },
    VIDEO: { prerollVastUrl: 'https://ads/preroll' },
    PHOTO_STORY_DEFAULT: slot,
    ARTICLE_DETAIL_DEFAULT: slot,
    PHOTO_STORY_OVERLAY_AD: slot,
    LIST_CATEGORY_35: [
      { adTag: '_lrec_1', positions: '4', sizes: [[300, 250]] },
      { adTag: '_lrec_2', positions: '13...9', sizes: [[1, 2]] },
    ],
  });
});

const withoutSplash = Object.entries(ads).filter(([key]) => !key.includes('SPLASH'));

test('a placement without a name has an empty ad tag', () => {
  // The position alone makes the placement exist, so it isn't reported as missing and its name
  // falls back to an empty string.
  const values = { ...Object.fromEntries(withoutSplash), adConfig_OPENING_SPLASH_pos: '0' };
  expect(parseAdConfigData(values).SPLASH).toEqual({ adTag: '' });
});

test.each(['[]', '{}', 'null', ''])('the value "%s" stands for no sizes', (emptyValue) => {
  // The second slot must remain, with an empty list, because its position is still configured.
  const values = { ...ads, adConfig_LIST_CATEGORY_35_sizes_2: emptyValue };
  expect(parseAdConfigData(values)).toMatchObject({
    LIST_CATEGORY_35: [{ sizes: [[300, 250]] }, { sizes: [] }],
  });
});

// A third position without a third size still counts as a slot, since the longer of the two groups
// sets the number. Its size is then undefined, which can't be parsed as JSON.
test.each([
  ['without a splash', Object.fromEntries(withoutSplash)],
  ['with an invalid size', { ...ads, adConfig_LIST_CATEGORY_35_sizes_2: '300x250' }],
  ['with a slot without a size', { ...ads, adConfig_LIST_CATEGORY_35_pos_3: '40' }],
])('an ad config %s throws', (_, values) => {
  expect(() => parseAdConfigData(values)).toThrow();
});
