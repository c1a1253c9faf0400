/*
 * Composes the larger pictures of the app, such as placeholders, avatars, dialog images, titles
 * with text and gradient overlays, and collects them in one table. Some helpers return a whole
 * `Drawing`, others only a string of markup to put inside one; a finished drawing is reused in a
 * larger one through its `markup`. Shapes are painted in the order of the arguments, so later ones
 * cover earlier ones. Gradients and clip paths are found by id, and because `render.ts` makes a
 * separate SVG document from each table entry, different drawings can use the same id.
 */
import { drawLogoMark, drawWordmark } from './brand.ts';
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
  icon,
  text,
} from './draw.ts';

const { accent, accentDeep, cream, green, grey, ink, paper, red, white } = colors;

/**
 * Shapes that callers add to an empty-state image use this color too, such as the letters z beside
 * the bell, so that they match the disc and the icon.
 */
const pale = '#A9B8F0';

/**
 * Callers that want to choose the second color spread this object and add `shade`; the empty lists
 * and empty states pass it unchanged.
 */
const duotone = { weight: 'duotone' } as const;

/** Creates the placeholder of an image. It is semitransparent, so that it suits light and dark backgrounds. */
export function createPlaceholder(width: number, height: number): Drawing {
  // Measured on the shorter side, so the logo fits wide and square images alike. For 320 by 180,
  // it is 180 * 0.46 = 82.8 units.
  const size = Math.min(width, height) * 0.46;
  // Centers the logo, treating it as 100 units wide and high. For 320 by 180, this gives
  // `translate(118.6 48.6) scale(0.828)`. The translation must come first: after the scale, the
  // offsets would shrink as well, and the logo would move up and to the left.
  const place = `translate(${(width - size) / 2} ${(height - size) / 2}) scale(${size / 100})`;
  // The logo has its opacity on a surrounding group, so it fades as a whole, and it is painted
  // after the background box, which would otherwise lie over it.
  return createDrawing(
    width,
    height,
    drawBox([0, 0, width, height], grey, 0, 'opacity="0.12"'),
    `<g opacity="0.28">${drawGroup(place, drawLogoMark(grey))}</g>`,
  );
}

/** A gradient that the app stretches to the width of the screen. */
const createGradientOverlay = (height: number, color: string, ...opacities: number[]): Drawing =>
  createDrawing(
    4,
    height,
    defineGradient(
      'shade',
      opacities.map((opacity) => [color, opacity]),
    ),
    drawBox([0, 0, 4, height], 'url(#shade)'),
  );

/**
 * Draws a head and shoulders in a field of 100 by 100 units and scales it to `size`. The shoulders
 * are an ellipse that reaches down to y 126, so the round clip cuts them off at the edge.
 * `extraShapes` are painted last and inside the same clip, and they use the 100 unit field
 * whatever the size is.
 */
function createAvatar(
  size: number,
  background: string,
  personColor: string,
  ...extraShapes: string[]
): Drawing {
  // The clip path is defined outside the scaled group but used inside it, and SVG applies it in
  // the coordinates of the element that refers to it. Its radius of 50 is therefore scaled too: an
  // avatar of size 40 has a scale of 0.4 and a radius of 20. Only the shape of the disc matters
  // for clipping, not its white fill.
  return createDrawing(
    size,
    size,
    `<defs><clipPath id="round">${drawDisc(50, 50, 50, white)}</clipPath></defs>`,
    drawGroup(
      `scale(${size / 100})`,
      `<g clip-path="url(#round)">${drawDisc(50, 50, 50, background)}${drawDisc(50, 39, 17, personColor)}<ellipse cx="50" cy="94" rx="33" ry="32" fill="${personColor}"/>${extraShapes.join('')}</g>`,
    ),
  );
}

/**
 * The extra shapes are passed through, so `faceEdit` shows the same person as `faceEdit_noEdit`
 * with a dark bar and a camera on top. The bar is a plain rectangle, and the round clip in
 * `createAvatar` shapes its lower corners.
 */
const createDefaultAvatar = (size: number, ...extraShapes: string[]): Drawing =>
  createAvatar(size, '#DDE1E8', '#A7AFBC', ...extraShapes);

/** A small white icon on a colored circle with a white border, placed on a larger image. */
const drawIconBadge = (
  iconName: string,
  x: number,
  y: number,
  radius: number,
  color: string,
): string =>
  drawDisc(x, y, radius, white) +
  drawDisc(x, y, radius * 0.82, color) +
  drawGlyph(iconName, [x - radius * 0.55, y - radius * 0.55, radius * 1.1], white, {
    weight: 'bold',
  });

/** The image at the top of a dialog. `sign` shows success or failure. */
function createDialogImage(iconName: string, sign?: 'good' | 'bad'): Drawing {
  // The badge sits on the lower right rim of the large disc: its center is about 54 units from 80
  // 80, and the disc has a radius of 60. With a radius of 20 it ends at 138, well inside the 160
  // units.
  const signs = {
    good: drawIconBadge('check', 118, 118, 20, green),
    bad: drawIconBadge('x', 118, 118, 20, red),
  };
  // The badge comes last because it overlaps the main icon, which ends at 122 while the badge
  // starts at 98. The icon is 84 units wide from 38, so it is centered on 80 like the disc.
  return createDrawing(
    160,
    160,
    drawDisc(80, 80, 60, cream),
    drawDisc(20, 52, 4, accent),
    drawDisc(146, 62, 3, '#FFC56B'),
    drawDisc(130, 24, 5, '#FFC56B'),
    drawDisc(30, 124, 3, accent),
    drawGlyph(iconName, [38, 38, 84], accentDeep, { ...duotone, shade: '#FFC56B' }),
    sign ? signs[sign] : '',
  );
}

/** The image of an empty list, shown above a gray text. */
const createEmptyListIcon = (iconName: string, size: number, color: string = grey): Drawing =>
  icon(iconName, size, color, duotone);

/** An icon on a pale blue disc, for screens without content. It suits light and dark backgrounds. */
const createEmptyStateImage = (
  width: number,
  height: number,
  iconName: string,
  ...extraShapes: string[]
): Drawing => {
  const middle = width / 2;
  // Reserves 20 units under the disc for its shadow. With a height of 121, the radius is 50.5, the
  // disc ends at y 101, and the shadow spans y 110 to 120. The width must leave room for the small
  // dot on the left, which reaches 1.25 times the radius plus 3.5 from the middle.
  const radius = (height - 20) / 2;
  // The icon is 1.6 times the radius wide and starts at 0.2 times the radius from the top, so its
  // center is that of the disc. The extra shapes use the coordinates of the whole image and do not
  // move when its size changes, so they must be adjusted along with it.
  return createDrawing(
    width,
    height,
    `<g fill="${pale}" opacity="0.25"><ellipse cx="${middle}" cy="${height - 6}" rx="${radius}" ry="5"/>${drawDisc(middle, radius, radius, pale)}</g>`,
    drawGlyph(iconName, [middle - radius * 0.8, radius * 0.2, radius * 1.6], pale, duotone),
    drawDisc(middle - radius * 1.25, radius * 0.7, 3.5, pale),
    drawDisc(middle + radius * 1.2, radius * 1.3, 2.5, pale),
    ...extraShapes,
  );
};

/**
 * The two rotations use the centers of their icons, so the icons tilt in place: the bell starts at
 * 20 and is 56 wide, which puts its center at 48, and the gift has its center at 292 + 28 = 320.
 */
const signInGround = createDrawing(
  369,
  90,
  defineGradient('morning', [['#FFF6E9'], ['#E9EEFF']], 'x2="1" y2="0.4"'),
  drawBox([0, 0, 369, 90], 'url(#morning)', 8),
  drawGroup(
    'rotate(-12 48 48)',
    drawGlyph('bell-ringing', [20, 20, 56], '#F7B95C', { ...duotone, shade: '#FFE3B8' }),
  ),
  drawGroup(
    'rotate(10 320 48)',
    drawGlyph('gift', [292, 20, 56], '#8FA6F2', { ...duotone, shade: '#D5DEFC' }),
  ),
  drawDisc(82, 13, 3, '#F7B95C'),
  drawDisc(104, 70, 2, '#8FA6F2'),
  drawDisc(287, 14, 2.5, '#8FA6F2'),
  drawDisc(264, 74, 3, '#F7B95C'),
);

/**
 * `x` and `y` are the center of the avatar, hence the shift by 26, half of its size. Two avatars
 * in one drawing both define the clip path `round`, but the definitions are identical, so it does
 * not matter which one is used.
 */
const drawSmallAvatar = (x: number, y: number, background: string, personColor: string): string =>
  drawGroup(`translate(${x - 26} ${y - 26})`, createAvatar(52, background, personColor).markup);

/**
 * The background and the color of the person, in the order of the last two parameters of
 * `drawSmallAvatar`. `as const` makes this a tuple of two; TypeScript would not accept spreading
 * an ordinary array into fixed parameters.
 */
const blueMember = ['#CBD6FC', '#6F8DF0'] as const;
const greenMember = ['#C4E9D7', '#4BAF81'] as const;

/**
 * The plus badges follow the avatars because they overlap their lower right edges: each is 22
 * units to the right of an avatar's center and 20 below it.
 */
const invite = createDrawing(
  276,
  200,
  `<path d="M34 118c-14-46 26-92 84-94 60-3 118 12 124 66 5 50-32 84-98 86-58 2-98-18-110-58z" fill="${cream}"/>`,
  drawGlyph('gift', [88, 66, 100], accentDeep, { ...duotone, shade: '#FFC56B' }),
  drawSmallAvatar(58, 118, ...blueMember),
  drawSmallAvatar(218, 118, ...greenMember),
  drawIconBadge('plus', 80, 138, 10, accent),
  drawIconBadge('plus', 240, 138, 10, accent),
  drawGlyph('coin', [52, 36, 30], accentDeep, { ...duotone, shade: '#FFC56B' }),
  drawGlyph('coin', [196, 32, 26], accentDeep, { ...duotone, shade: '#FFC56B' }),
  drawDisc(138, 38, 4, accent),
  drawDisc(26, 70, 3, accent),
  drawDisc(252, 66, 4, '#FFC56B'),
);

/**
 * The line is painted first, so the other shapes hide its ends and its middle. The avatars cover x
 * 4 to 56 and 100 to 152, and the badge covers 61 to 95, which leaves two short links of 5 units
 * visible.
 */
const mergePrompt = createDrawing(
  156,
  81,
  drawLine('M52 40.5H104', '#FFC56B', 2.5),
  drawSmallAvatar(30, 40.5, ...blueMember),
  drawSmallAvatar(126, 40.5, ...greenMember),
  drawIconBadge('link', 78, 40.5, 17, accent),
);

/** The title above the comments, between two short lines. */
const createHotCommentsTitle = (script: ChineseScript, textColor: string): Drawing =>
  createDrawing(
    215,
    25,
    defineGradient('from', [[accent, 0], [accent]], 'x2="1" y2="0"') +
      defineGradient('to', [[accent], [accent, 0]], 'x2="1" y2="0"'),
    drawBox([4, 11.5, 50, 2], 'url(#from)', 1) + drawBox([161, 11.5, 50, 2], 'url(#to)', 1),
    drawGlyph('fire-simple', [62, 2, 21], accent, { weight: 'fill' }),
    text(script === 'hans' ? '热评榜' : '熱評榜', [119, 19.5, 19], {
      color: textColor,
      bold: true,
      spacing: 1,
      script,
    }),
  );

/**
 * The box is inset by half a unit because a stroke lies half outside its outline. At 0 0, the
 * outer half of the border would be cut off by the edge of the image.
 */
const createReplyButton = (script: ChineseScript): Drawing =>
  createDrawing(
    55,
    17,
    drawBox([0.5, 0.5, 54, 16], 'none', 8, `stroke="${accent}"`),
    drawGlyph('chat-circle', [8, 2.5, 12], accent, { weight: 'bold' }),
    text(script === 'hans' ? '回复' : '回覆', [34.5, 12.5, 11], {
      color: accent,
      bold: true,
      script,
    }),
  );

/** A stamp for the best comments. */
const createBestCommentStamp = (script: ChineseScript): Drawing =>
  createDrawing(
    72,
    45,
    drawGroup(
      'rotate(-10 36 22.5)',
      drawBox([9, 7.5, 54, 30], 'none', 5, `stroke="#E5493A" stroke-width="2"`),
      drawBox([12, 10.5, 48, 24], 'none', 3, `stroke="#E5493A" stroke-width="0.8"`),
      text(script === 'hans' ? '神评' : '神評', [36.5, 29, 18], {
        color: '#E5493A',
        bold: true,
        spacing: 1,
        script,
      }),
    ),
  );

/**
 * Returns one path with four separate corners, clockwise from the top left. Each corner is drawn
 * in one go, so its two arms are joined properly. The inset should be at least half the line
 * width, or the edge of the image cuts the line: `scanFrame` uses 2 for a width of 4.
 */
const createCornerMarksPath = (size: number, inset: number, armLength: number): string => {
  const far = size - inset;
  // With 260, 2 and 30, `far` is 258 and the first corner is `M2 32V2H32`: up the left side, then
  // along the top. The second is `M228 2H258V32`.
  return `M${inset} ${inset + armLength}V${inset}H${inset + armLength}M${far - armLength} ${inset}H${far}V${inset + armLength}M${far} ${far - armLength}V${far}H${far - armLength}M${inset + armLength} ${far}H${inset}V${far - armLength}`;
};

/**
 * The ray is a box 2 units high and not a line, because a gradient sized by the shape's bounding
 * box is not painted on a shape without height. It spans y 129 to 131, the exact middle.
 */
const scanFrame = createDrawing(
  260,
  260,
  defineGradient('ray', [[accent, 0], [accent], [accent, 0]], 'x2="1" y2="0"'),
  drawLine(createCornerMarksPath(260, 2, 30), accent, 4),
  drawBox([16, 129, 228, 2], 'url(#ray)', 1),
);

/** The track of a slider. Only its ends may have marks, because iOS stretches the middle. */
const sliderTrack = createDrawing(256, 12, drawLine('M1 6H255M1 2v8M255 2v8', '#C1C1C6', 1.5));

const tagLine = createDrawing(
  157,
  48,
  `<g fill="${grey}" opacity="0.2">${drawBox([0, 4, 157, 16], grey, 3)}${drawBox([0, 28, 44, 14], grey, 7)}${drawBox([52, 28, 60, 14], grey, 7)}</g>`,
);

/**
 * The logo is enlarged and moved so far that it runs over the edges, where the image crops it. Its
 * low opacity keeps it a faint pattern on the gradient.
 */
const cover = createDrawing(
  375,
  160,
  defineGradient('dusk', [['#FFB649'], ['#F28C00']], 'x2="1" y2="1"'),
  drawBox([0, 0, 375, 160], 'url(#dusk)'),
  `<g opacity="0.12">${drawGroup('translate(190 -50) scale(2.6)', drawLogoMark(white))}</g>`,
);

/**
 * The keys become file names. A key with a dot also chooses the file type, so `qrBg.gif` is
 * written as a GIF and the others as PNG. Some drawings appear under several keys, because the app
 * loads them as separate files.
 */
export const illustrations = {
  // Placeholders for images
  thumbnailPlaceholder_l: createPlaceholder(320, 180),
  thumbnailPlaceholder_s_4_3: createPlaceholder(120, 90),
  thumbnailPlaceholder_s: createPlaceholder(120, 68),
  thumbnailPlaceholder_square: createPlaceholder(120, 120),
  thumbPlaceHolderSquare: createPlaceholder(40, 40),
  notiPreviewPlaceholder: createPlaceholder(85, 48),
  notiPreviewPlaceholderSquare: createPlaceholder(48, 48),
  ottTagLineSkeleton: tagLine,
  bgGrey1Px: createDrawing(1, 1, drawBox([0, 0, 1, 1], '#E0E0E0')),

  // Members
  iconFaceDefault: createDefaultAvatar(40),
  thumbPlaceHolder_user: createDefaultAvatar(40),
  invalidName: createDefaultAvatar(48),
  icoNavProfileMember: createAvatar(48, '#FFE1B3', '#F2A640'),
  faceEdit_noEdit: createDefaultAvatar(100),
  faceEdit: createDefaultAvatar(
    100,
    drawBox([0, 74, 100, 26], '#000000', 0, 'opacity="0.45"'),
    drawGlyph('camera', [40, 76, 20], white),
  ),

  // Empty lists
  icoArticleBlank: createEmptyListIcon('article', 80),
  icoBookmarkBlank: createEmptyListIcon('bookmark-simple', 64),
  icoScoreBlank: createEmptyListIcon('coins', 64),
  ico_ticket_blank: createEmptyListIcon('ticket', 80, '#B4B8C1'),
  noNotification: createEmptyStateImage(
    154,
    121,
    'bell',
    text('z', [116, 34, 16], { color: pale, bold: true }),
    text('z', [128, 20, 12], { color: pale, bold: true }),
  ),
  ottServerMaintenance: createEmptyStateImage(
    200,
    140,
    'television-simple',
    drawDisc(142, 96, 19, pale),
    drawGlyph('wrench', [129, 83, 26], white, { weight: 'fill' }),
  ),

  // Dialogs and prompts
  gift: createDialogImage('gift'),
  giftError: createDialogImage('gift', 'bad'),
  mobileError: createDialogImage('device-mobile', 'bad'),
  icoAccountMergePopupMergeSuccess: createDialogImage('users', 'good'),
  icoAccountMergePopupMergeFailure: createDialogImage('users', 'bad'),
  icoAccountMergePopupPrompt: mergePrompt,
  geoLocation: icon('map-pin', 64, accent, duotone),
  permissionPhoto: icon('images', 64, accent, duotone),
  invite,
  notiCenterLoginPromptBackground: signInGround,

  // Comments
  hotCommentTitleImg: createHotCommentsTitle('hans', ink),
  hotCommentTitleImg_dark: createHotCommentsTitle('hans', paper),
  hotCommentTitleImg_tra: createHotCommentsTitle('hant', ink),
  hotCommentTitleImg_tra_dark: createHotCommentsTitle('hant', paper),
  reply: createReplyButton('hans'),
  reply_tra: createReplyButton('hant'),
  godTag: createBestCommentStamp('hans'),
  godTag_tra: createBestCommentStamp('hant'),

  // Parts of screens
  qrScanArea: scanFrame,
  slideBarScale: sliderTrack,
  shadowUp: createGradientOverlay(4, '#000000', 0.14, 0.05, 0),
  gradientMaskBottom: createGradientOverlay(4, '#000000', 0, 0.4, 1),
  gradientMaskTop: createGradientOverlay(44, '#000000', 0.6, 0.32, 0),
  gradienIssuePic: createGradientOverlay(100, '#000000', 0, 0.3, 1),
  PhotoStorybtmGradientX: createGradientOverlay(49, '#03070F', 0, 0.7, 1),

  // Listed in `App/Themes/Images.ts`, but not shown on any screen
  coverPhoto: cover,
  icoCommentBlank: createEmptyListIcon('chat-circle', 64),
  pageEmpty: createEmptyListIcon('tray', 80),
  vxnetError: createEmptyListIcon('wifi-slash', 80),
  ottLiveNoticeBoxPlaceHolder: createPlaceholder(85, 48),
  widgetCoverPlaceholder: createPlaceholder(120, 68),
  shadowBottom: createGradientOverlay(4, '#000000', 0, 0.05, 0.14),
  shadow_up_tool_bar: createGradientOverlay(4, '#000000', 0, 0.05, 0.14),
  visual_frontTutorial_20: createDrawing(74, 20, drawWordmark(grey)),
  visual_frontTutorial_44: createDrawing(160, 44, drawGroup('scale(2.15)', drawWordmark(grey))),
  'qrBg.gif': createDrawing(
    100,
    100,
    drawBox([0, 0, 100, 100], white),
    drawLine(createCornerMarksPath(100, 6, 16), accent, 4),
  ),
} satisfies Record<string, Drawing>;
