/*
 * Checks how position texts turn into ad placements, first in lists and then in galleries. Slots
 * built from short texts go through the real parser, and the result is written as a compact string
 * or a list of page numbers to compare.
 */
import { type AdSlot, DefaultAdConfig } from '@/Backend/DefaultAdConfig';
import { getAdConfigForItem, prepareAdConfig } from './adPositions';
import { mixAds } from './galleryAds';

/**
 * Tags the slots a, b and c in order, so a case can tell at most three slots apart.
 */
const slots = (...positions: string[]): AdSlot[] =>
  positions.map((text, index) => ({ adTag: 'abc'.charAt(index), positions: text, sizes: [] }));

/** Lists the ads by position: "1a 3b" means an ad of slot a before item 1, and an ad of slot b before item 3. */
function getPlacements(ads: readonly AdSlot[] | undefined) {
  const prepared = prepareAdConfig(ads);
  // Covers the items 0 to 30, so "12...9" gives 12, 21 and 30.
  return Array.from({ length: 31 }, (_, index) => {
    const slot = getAdConfigForItem(prepared, index);
    return slot ? [index + slot.adTag] : [];
  })
    .flat()
    .join(' ');
}

// When two slots repeat on one item, the smaller start wins: with "...5" and "3...6", item 15 goes
// to b, because a has no start and sorts last. A fixed position beats both. Fixed positions are
// compared as text, so " 3" and "03" match no item.
test.each([
  [['4'], '4a'],
  [['1,5,9'], '1a 5a 9a'],
  [['0'], '0a'],
  [['12...9'], '12a 21a 30a'],
  [['2,5...8'], '2a 5a 13a 21a 29a'],
  [['...10'], '0a 10a 20a 30a'],
  [['0...10', '...15'], '0a 10a 15b 20a 30a'],
  [['...5', '3...6'], '0a 3b 5a 9b 10a 15b 20a 21b 25a 27b 30a'],
  [['3...0', '5...x'], '3a 5b'],
  [['', ' 3', '03'], ''],
  [['3', '3', '3...9'], '3a 12c 21c 30c'],
  [['7...9', '7...5'], '7a 16a 25a'],
  [['10...10', '0...5'], '0b 5b 10a 15b 20b 25b 30b'],
])('the positions %j put ads before %s', (positions, expected) => {
  expect(getPlacements(slots(...positions))).toBe(expected);
});

test('the default config has these ad positions', () => {
  expect(getPlacements(DefaultAdConfig.LIST_DEFAULT)).toBe(
    '1_lrec_1 3_lrec_2 12_lrec_3 21_lrec_3 30_lrec_3',
  );
  expect(getPlacements(DefaultAdConfig.LIST_RECOMMEND)).toBe('4_lrec_1 13_lrec_2 22_lrec_2');
  expect(getPlacements(DefaultAdConfig.LIST_CATEGORY_1)).toBe('');
});

test.each([
  ['1...5', 10, [1, 6]],
  ['1...5', 7, [1]],
  ['1...5', 2, []],
  ['0...10', 25, [10, 20]],
  ['4', 14, [4, 8, 12]],
  ['12...9', 30, []],
  ['1,3...5', 30, []],
  ['1...0', 30, []],
])(
  'with the positions %s, a gallery of %d pages has ads before %j',
  (positions, count, expected) => {
    const pages = Array.from({ length: count }, (_, index) => index);
    const [slot] = slots(positions);
    const mixed = mixAds(pages, slot);
    // Pages are numbers and ads are objects, so the entry after each object is the page that the
    // ad precedes.
    const pagesAfterAds = mixed.flatMap((page, index) =>
      typeof page === 'object' ? [mixed[index + 1]] : [],
    );
    expect(pagesAfterAds).toEqual(expected);
    // The ads must not drop, repeat or reorder pages.
    expect(mixed.filter((page) => typeof page === 'number')).toEqual(pages);
  },
);
