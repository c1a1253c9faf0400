/*
 * Composes advertising pictures from gradients, icons, Chinese text and simplified views of the
 * app. Helpers that return strings draw parts that recur, such as a story row or the wordmark, and
 * the finished drawings are collected in the table at the end. Its keys end in `.jpg`, which makes
 * `render.ts` write JPEG files. That format has no transparency, so each drawing begins by
 * covering its whole area with gradient boxes.
 */
import { drawWordmark } from './brand.ts';
import {
  type ChineseScript,
  colors,
  createDrawing,
  type Drawing,
  defineGradient,
  drawBox,
  drawDisc,
  drawGlyph,
  drawGroup,
  drawLine,
  text,
} from './draw.ts';

const { accent, accentDeep, blue, cream, green, ink, red, violet, white } = colors;

/**
 * The translation comes before the scale, so `x` and `y` are in the units of the ad, whatever the
 * scale is. To center the wordmark, count it as about 74 units wide: at a scale of 0.8 it takes
 * 59, so x 131 puts its middle near 160 in an ad 320 wide.
 */
const drawScaledWordmark = (
  x: number,
  y: number,
  scale: number,
  letters: string,
  initial?: string,
): string => drawGroup(`translate(${x} ${y}) scale(${scale})`, drawWordmark(letters, initial));

/**
 * Makes `x` the left edge of a text, so that titles and subtitles of different lengths start in
 * line.
 */
const left = { anchor: 'start' } as const;

/** A story in a list: an image and two lines of text. */
const drawStoryRow = (
  x: number,
  y: number,
  width: number,
  thumbnailColor: string,
  textColor: string,
): string =>
  drawBox([x, y, 26, 20], thumbnailColor, 3) +
  drawBox([x + 32, y + 3, width - 32, 5], textColor, 2.5) +
  drawBox([x + 32, y + 12, (width - 32) * 0.6, 5], textColor, 2.5);

/**
 * Only the width varies, and only the wordmark follows it: it starts 60 units from the right edge,
 * at 240 or 260. The rest has fixed positions from the left, so a longer title must still fit the
 * narrower banner.
 */
const createBanner = (
  width: number,
  ground: readonly [string, string],
  sign: string,
  title: string,
  more: string,
): Drawing =>
  createDrawing(
    width,
    100,
    defineGradient('ground', [[ground[0]], [ground[1]]], 'x2="1" y2="0.6"'),
    drawBox([0, 0, width, 100], 'url(#ground)'),
    drawDisc(52, 50, 34, white),
    drawGlyph(sign, [28, 26, 48], accentDeep, { weight: 'duotone', shade: '#FFC56B' }),
    text(title, [102, 42, 21], { ...left, bold: true }),
    text(more, [103, 65, 13.5], { ...left, color: '#5A606C' }),
    drawScaledWordmark(width - 60, 78, 0.62, ink),
  );

/**
 * The rows start at y 20, 52, 84, 116 and 148, and the last one ends at 168. A background of 170
 * is enough, because `darkMode` places the list at y 82 and is 250 high, so only 168 units of it
 * are visible.
 */
const drawNewsList = (background: string, textColor: string): string =>
  drawBox([0, 0, 120, 170], background) +
  ['#FFC56B', '#8FA6F2', '#5DBB8E', '#F59A8B', '#B9A3F2']
    .map((thumb, row) => drawStoryRow(12, 20 + row * 32, 96, thumb, textColor))
    .join('');

/**
 * The phone shows the same list twice in the same place, first light, then dark. The clip path
 * `dark` limits the second one to x 60 to 120, and as the phone is moved by 90, the seam lies at
 * 150, where the two backgrounds meet. The texts end at 144 and start at 156, 6 units on either
 * side of it. A change to one of these numbers needs the others to follow.
 */
const darkMode = createDrawing(
  300,
  250,
  defineGradient('day', [['#FFE9C7'], ['#FFD08A']]) +
    defineGradient('night', [['#2B3047'], ['#12141F']]),
  drawBox([0, 0, 150, 250], 'url(#day)') + drawBox([150, 0, 150, 250], 'url(#night)'),
  drawGlyph('sun', [22, 96, 52], accentDeep, { weight: 'duotone', shade: '#FFB94F' }),
  drawGlyph('moon-stars', [226, 96, 52], '#F3D9A8', { weight: 'duotone' }),
  text('深色', [144, 40, 25], { anchor: 'end', bold: true }),
  text('模式', [156, 40, 25], { anchor: 'start', bold: true, color: white }),
  text('夜晚', [144, 63, 14], { anchor: 'end', color: '#6B5636' }),
  text('也好看', [156, 63, 14], { anchor: 'start', color: '#B9BED0' }),
  '<defs><clipPath id="glass"><rect width="120" height="200" rx="14"/></clipPath><clipPath id="dark"><rect x="60" width="60" height="200"/></clipPath></defs>',
  drawGroup(
    'translate(90 82)',
    drawBox([-4, -4, 128, 208], '#0B0C10', 18),
    `<g clip-path="url(#glass)">${drawNewsList(white, '#D9DCE3')}<g clip-path="url(#dark)">${drawNewsList('#1B1D24', '#3F434E')}</g></g>`,
  ),
  drawScaledWordmark(20, 222, 0.7, ink, accentDeep),
);

/**
 * The sample characters share the baseline 146, so they grow upwards. The knob is on the fourth of
 * five stops, 61 units apart, to match the fourth character, which has the strong color. It is
 * painted after the stops to cover the one beneath it.
 */
const fontSizes = createDrawing(
  320,
  250,
  defineGradient('page', [['#EEF2FF'], ['#DCE5FF']]),
  drawBox([0, 0, 320, 250], 'url(#page)'),
  text('字大字小，由你定', [160, 48, 25], { bold: true }),
  text('字', [38, 146, 18], { bold: true, color: '#8E9CCB' }),
  text('字', [79, 146, 28], { bold: true, color: '#8E9CCB' }),
  text('字', [130, 146, 40], { bold: true, color: '#8E9CCB' }),
  text('字', [191, 146, 54], { bold: true, color: accentDeep }),
  text('字', [265, 146, 70], { bold: true, color: '#8E9CCB' }),
  drawLine('M38 178H282', '#AAB7E4', 3),
  ...[38, 99, 160, 221, 282].map((x) => drawDisc(x, 178, 4, '#AAB7E4')),
  drawDisc(221, 178, 12, white) + drawDisc(221, 178, 8, accent),
  drawScaledWordmark(131, 214, 0.8, ink),
);

/**
 * `y` is the top of the card, and the other parts are placed relative to it. The card is 58 high,
 * so the two in `morning`, at 156 and 224, are 10 apart.
 */
const drawNotification = (y: number, iconName: string, color: string, opacity: number): string =>
  `<g opacity="${opacity}">${drawBox([32, y, 256, 58], white, 14)}${drawBox([46, y + 13, 32, 32], color, 8)}${drawGlyph(iconName, [51, y + 18, 22], white, { weight: 'fill' })}${drawBox([90, y + 17, 120, 8], '#C9CED7', 4)}${drawBox([90, y + 33, 176, 8], '#E3E6EB', 4)}</g>`;

/**
 * The order of painting makes the sunrise: the hills come after the two discs and hide their lower
 * half, and the wordmark comes last, on top of the hills.
 */
const morning = createDrawing(
  320,
  480,
  defineGradient('dawn', [['#F58A07'], ['#FFB445'], ['#FFE3B4']]),
  drawBox([0, 0, 320, 480], 'url(#dawn)'),
  text('天下大事', [160, 76, 38], { bold: true, color: white, spacing: 2 }),
  text('一早就知道', [160, 118, 28], { bold: true, color: white, spacing: 2 }),
  drawNotification(156, 'newspaper', accent, 1),
  drawNotification(224, 'bell-ringing', blue, 0.85),
  drawDisc(160, 392, 74, '#FFF6E6', 'opacity="0.5"') + drawDisc(160, 392, 54, '#FFFBF3'),
  '<path d="M0 400C60 372 110 380 160 402S270 430 320 396V480H0z" fill="#E87C00"/><path d="M0 436C70 410 150 420 210 440S290 450 320 436V480H0z" fill="#C96500"/>',
  text('重要消息，第一手送到', [160, 308, 16], { bold: true, color: '#8A4700' }),
  drawScaledWordmark(117, 446, 1.18, white, white),
);

/** The ad for personalized news: a phone, surrounded by topics that match the user's interests. */
function createPersonalizedNewsAd(script: ChineseScript): Drawing {
  // Each entry holds the icon, the center, the radius and the color. `as const` keeps them as
  // tuples, so that destructuring them below gives each value its own type.
  const likes = [
    ['soccer-ball', 84, 62, 22, green],
    ['airplane-tilt', 62, 134, 26, blue],
    ['bag', 292, 60, 25, red],
    ['fork-knife', 318, 136, 22, violet],
  ] as const;
  // The phone ends at y 232, below the image height of 211, so its lower edge is cut off and it
  // seems to rise from the bottom.
  return createDrawing(
    375,
    211,
    defineGradient('warm', [['#FFE7C2'], ['#FFC574']], 'x2="1" y2="1"'),
    drawBox([0, 0, 375, 211], 'url(#warm)'),
    drawDisc(188, 120, 120, white, 'opacity="0.35"'),
    drawBox([128, 22, 120, 210], '#1B1D24', 18) + drawBox([133, 27, 110, 205], white, 14),
    drawBox([143, 40, 90, 26], cream, 8),
    drawGlyph('heart', [148, 45, 16], accent, { weight: 'fill' }),
    text(script === 'hans' ? '为你推荐' : '為你推薦', [168, 57.5, 13], {
      ...left,
      bold: true,
      script,
    }),
    ...['#FFC56B', '#8FA6F2', '#5DBB8E', '#F59A8B'].map((thumb, row) =>
      drawStoryRow(143, 78 + row * 32, 90, thumb, '#E3E6EB'),
    ),
    ...likes.map(
      ([name, x, y, radius, color]) =>
        drawDisc(x, y, radius, white) +
        drawGlyph(name, [x - radius * 0.62, y - radius * 0.62, radius * 1.24], color, {
          weight: 'duotone',
        }),
    ),
    drawScaledWordmark(290, 184, 0.9, ink, accentDeep),
  );
}

/** In-house ads. Their text is the same in simplified and traditional Chinese, so one image is enough. */
export const promotions = {
  'inhouse_ad_300x100.jpg': createBanner(
    300,
    ['#FFF4E2', '#FFDDA8'],
    'bookmark-simple',
    '好文章，先收藏',
    '有空再看',
  ),
  'inhouse_ad_320x100.jpg': createBanner(
    320,
    ['#F1F4FF', '#D6E0FF'],
    'hand-swipe-left',
    '左右滑，下一篇',
    '手指一滑，好文不停',
  ),
  'inhouse_ad_300x250.jpg': darkMode,
  'inhouse_ad_320x250.jpg': fontSizes,
  'inhouse_ad_320x480.jpg': morning,
  'idfaCover.jpg': createPersonalizedNewsAd('hans'),
  'idfaCover_hant.jpg': createPersonalizedNewsAd('hant'),
} satisfies Record<string, Drawing>;
