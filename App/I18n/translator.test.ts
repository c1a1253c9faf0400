/*
 * Checks that texts follow the locale and that parameters are filled in literally.
 */
import { textsByScript } from './textsByScript';
import { setLocale, t } from './translator';

test.each([
  ['zh-Hans', '5分钟前', '评论 (0)', '收藏', '专题', '专题'],
  ['zh-Hant-TW', '5分鐘前', '評論 (0)', '收藏', '專題', '专题'],
] as const)('%s has its own texts and shares the others', (language, ...expected) => {
  setLocale(language);
  expect([
    t('minuteAgo', { count: 5 }),
    t('commentCount', { count: 0 }),
    t('bookmark'),
    t('issue'),
    t('issues'),
  ]).toEqual(expected);
});

// "$&" and "$'" are special in a replacement string, but not in the result of a replacer function.
// The inserted `%{title}` stays because `replace` doesn't scan its own output.
test('placeholders and replacement patterns in a value are not replaced', () => {
  const values = { name: '$& %{title}', title: "$'", clapCount: 2 };
  expect(t('ugcNotiSingleUserClapMessage', values)).toBe("$& %{title}向你的帖文 “$'” 鼓励了2次");
});

// Parameter types are derived from the simplified text alone, so the compiler wouldn't notice a
// different name in the traditional one. Names are sorted because their order may differ.
test('simplified and traditional texts have the same parameters', () => {
  const names = (text: string) => text.match(/%\{\w+\}/g)?.sort();
  for (const [simplified, traditional] of Object.values(textsByScript)) {
    expect(names(traditional)).toEqual(names(simplified));
  }
});
