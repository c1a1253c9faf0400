import { drawLogoMark, drawWordmark } from './brand.ts';
import {
  box,
  colours,
  createDrawing,
  type Drawing,
  disc,
  glyph,
  gradient,
  group,
  icon,
  line,
  type Script,
  text,
} from './draw.ts';

const { accent, accentDeep, cream, green, grey, ink, paper, red, white } = colours;

const pale = '#A9B8F0';

const duotone = { weight: 'duotone' } as const;

/** Creates the placeholder of an image. It is semitransparent, so that it suits light and dark backgrounds. */
export function createPlaceholder(width: number, height: number): Drawing {
  const size = Math.min(width, height) * 0.46;
  const place = `translate(${(width - size) / 2} ${(height - size) / 2}) scale(${size / 100})`;
  return createDrawing(
    width,
    height,
    box([0, 0, width, height], grey, 0, 'opacity="0.12"'),
    `<g opacity="0.28">${group(place, drawLogoMark(grey))}</g>`,
  );
}

/** A gradient that the app stretches to the width of the screen. */
const createGradientOverlay = (height: number, colour: string, ...opacities: number[]): Drawing =>
  createDrawing(
    4,
    height,
    gradient(
      'shade',
      opacities.map((opacity) => [colour, opacity]),
    ),
    box([0, 0, 4, height], 'url(#shade)'),
  );

function createAvatar(size: number, ground: string, person: string, ...more: string[]): Drawing {
  return createDrawing(
    size,
    size,
    `<defs><clipPath id="round">${disc(50, 50, 50, white)}</clipPath></defs>`,
    group(
      `scale(${size / 100})`,
      `<g clip-path="url(#round)">${disc(50, 50, 50, ground)}${disc(50, 39, 17, person)}<ellipse cx="50" cy="94" rx="33" ry="32" fill="${person}"/>${more.join('')}</g>`,
    ),
  );
}

const createPlainAvatar = (size: number, ...more: string[]): Drawing =>
  createAvatar(size, '#DDE1E8', '#A7AFBC', ...more);

/** A small white icon on a coloured circle with a white border, placed on a larger image. */
const drawIconBadge = (
  name: string,
  x: number,
  y: number,
  radius: number,
  colour: string,
): string =>
  disc(x, y, radius, white) +
  disc(x, y, radius * 0.82, colour) +
  glyph(name, [x - radius * 0.55, y - radius * 0.55, radius * 1.1], white, { weight: 'bold' });

/** The image at the top of a dialog. `sign` shows success or failure. */
function createDialogImage(name: string, sign?: 'good' | 'bad'): Drawing {
  const signs = {
    good: drawIconBadge('check', 118, 118, 20, green),
    bad: drawIconBadge('x', 118, 118, 20, red),
  };
  return createDrawing(
    160,
    160,
    disc(80, 80, 60, cream),
    disc(20, 52, 4, accent),
    disc(146, 62, 3, '#FFC56B'),
    disc(130, 24, 5, '#FFC56B'),
    disc(30, 124, 3, accent),
    glyph(name, [38, 38, 84], accentDeep, { ...duotone, shade: '#FFC56B' }),
    sign ? signs[sign] : '',
  );
}

/** The image of an empty list, shown above a grey text. */
const createEmptyListIcon = (name: string, size: number, colour: string = grey): Drawing =>
  icon(name, size, colour, duotone);

/** An image in the pale blue of the text below it. Semitransparent, so that it suits any background. */
const createPaleImage = (
  width: number,
  height: number,
  name: string,
  ...more: string[]
): Drawing => {
  const middle = width / 2;
  const radius = (height - 20) / 2;
  return createDrawing(
    width,
    height,
    `<g fill="${pale}" opacity="0.25"><ellipse cx="${middle}" cy="${height - 6}" rx="${radius}" ry="5"/>${disc(middle, radius, radius, pale)}</g>`,
    glyph(name, [middle - radius * 0.8, radius * 0.2, radius * 1.6], pale, duotone),
    disc(middle - radius * 1.25, radius * 0.7, 3.5, pale),
    disc(middle + radius * 1.2, radius * 1.3, 2.5, pale),
    ...more,
  );
};

const signInGround = createDrawing(
  369,
  90,
  gradient('morning', [['#FFF6E9'], ['#E9EEFF']], 'x2="1" y2="0.4"'),
  box([0, 0, 369, 90], 'url(#morning)', 8),
  group(
    'rotate(-12 48 48)',
    glyph('bell-ringing', [20, 20, 56], '#F7B95C', { ...duotone, shade: '#FFE3B8' }),
  ),
  group(
    'rotate(10 320 48)',
    glyph('gift', [292, 20, 56], '#8FA6F2', { ...duotone, shade: '#D5DEFC' }),
  ),
  disc(82, 13, 3, '#F7B95C'),
  disc(104, 70, 2, '#8FA6F2'),
  disc(287, 14, 2.5, '#8FA6F2'),
  disc(264, 74, 3, '#F7B95C'),
);

const drawFriend = (x: number, y: number, ground: string, person: string): string =>
  group(`translate(${x - 26} ${y - 26})`, createAvatar(52, ground, person).markup);

const blueMember = ['#CBD6FC', '#6F8DF0'] as const;
const greenMember = ['#C4E9D7', '#4BAF81'] as const;

const invite = createDrawing(
  276,
  200,
  `<path d="M34 118c-14-46 26-92 84-94 60-3 118 12 124 66 5 50-32 84-98 86-58 2-98-18-110-58z" fill="${cream}"/>`,
  glyph('gift', [88, 66, 100], accentDeep, { ...duotone, shade: '#FFC56B' }),
  drawFriend(58, 118, ...blueMember),
  drawFriend(218, 118, ...greenMember),
  drawIconBadge('plus', 80, 138, 10, accent),
  drawIconBadge('plus', 240, 138, 10, accent),
  glyph('coin', [52, 36, 30], accentDeep, { ...duotone, shade: '#FFC56B' }),
  glyph('coin', [196, 32, 26], accentDeep, { ...duotone, shade: '#FFC56B' }),
  disc(138, 38, 4, accent),
  disc(26, 70, 3, accent),
  disc(252, 66, 4, '#FFC56B'),
);

const mergePrompt = createDrawing(
  156,
  81,
  line('M52 40.5H104', '#FFC56B', 2.5),
  drawFriend(30, 40.5, ...blueMember),
  drawFriend(126, 40.5, ...greenMember),
  drawIconBadge('link', 78, 40.5, 17, accent),
);

/** The title above the comments, between two short lines. */
const createCommentTitle = (script: Script, letters: string): Drawing =>
  createDrawing(
    215,
    25,
    gradient('from', [[accent, 0], [accent]], 'x2="1" y2="0"') +
      gradient('to', [[accent], [accent, 0]], 'x2="1" y2="0"'),
    box([4, 11.5, 50, 2], 'url(#from)', 1) + box([161, 11.5, 50, 2], 'url(#to)', 1),
    glyph('fire-simple', [62, 2, 21], accent, { weight: 'fill' }),
    text(script === 'hans' ? '热评榜' : '熱評榜', [119, 19.5, 19], {
      colour: letters,
      bold: true,
      spacing: 1,
      script,
    }),
  );

const createReplyButton = (script: Script): Drawing =>
  createDrawing(
    55,
    17,
    box([0.5, 0.5, 54, 16], 'none', 8, `stroke="${accent}"`),
    glyph('chat-circle', [8, 2.5, 12], accent, { weight: 'bold' }),
    text(script === 'hans' ? '回复' : '回覆', [34.5, 12.5, 11], {
      colour: accent,
      bold: true,
      script,
    }),
  );

/** A stamp for the best comments. */
const createStamp = (script: Script): Drawing =>
  createDrawing(
    72,
    45,
    group(
      'rotate(-10 36 22.5)',
      box([9, 7.5, 54, 30], 'none', 5, `stroke="#E5493A" stroke-width="2"`),
      box([12, 10.5, 48, 24], 'none', 3, `stroke="#E5493A" stroke-width="0.8"`),
      text(script === 'hans' ? '神评' : '神評', [36.5, 29, 18], {
        colour: '#E5493A',
        bold: true,
        spacing: 1,
        script,
      }),
    ),
  );

const drawCorners = (size: number, inset: number, arm: number): string => {
  const far = size - inset;
  return `M${inset} ${inset + arm}V${inset}H${inset + arm}M${far - arm} ${inset}H${far}V${inset + arm}M${far} ${far - arm}V${far}H${far - arm}M${inset + arm} ${far}H${inset}V${far - arm}`;
};

const scanFrame = createDrawing(
  260,
  260,
  gradient('ray', [[accent, 0], [accent], [accent, 0]], 'x2="1" y2="0"'),
  line(drawCorners(260, 2, 30), accent, 4),
  box([16, 129, 228, 2], 'url(#ray)', 1),
);

/**
 * The track of a slider. iOS stretches its middle to the width of the slider, so only the ends may have marks.
 */
const sliderTrack = createDrawing(256, 12, line('M1 6H255M1 2v8M255 2v8', '#C1C1C6', 1.5));

const tagLine = createDrawing(
  157,
  48,
  `<g fill="${grey}" opacity="0.2">${box([0, 4, 157, 16], grey, 3)}${box([0, 28, 44, 14], grey, 7)}${box([52, 28, 60, 14], grey, 7)}</g>`,
);

const cover = createDrawing(
  375,
  160,
  gradient('dusk', [['#FFB649'], ['#F28C00']], 'x2="1" y2="1"'),
  box([0, 0, 375, 160], 'url(#dusk)'),
  `<g opacity="0.12">${group('translate(190 -50) scale(2.6)', drawLogoMark(white))}</g>`,
);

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
  bgGrey1Px: createDrawing(1, 1, box([0, 0, 1, 1], '#E0E0E0')),

  // Members
  iconFaceDefault: createPlainAvatar(40),
  thumbPlaceHolder_user: createPlainAvatar(40),
  invalidName: createPlainAvatar(48),
  icoNavProfileMember: createAvatar(48, '#FFE1B3', '#F2A640'),
  faceEdit_noEdit: createPlainAvatar(100),
  faceEdit: createPlainAvatar(
    100,
    box([0, 74, 100, 26], '#000000', 0, 'opacity="0.45"'),
    glyph('camera', [40, 76, 20], white),
  ),

  // Empty lists
  icoArticleBlank: createEmptyListIcon('article', 80),
  icoBookmarkBlank: createEmptyListIcon('bookmark-simple', 64),
  icoScoreBlank: createEmptyListIcon('coins', 64),
  ico_ticket_blank: createEmptyListIcon('ticket', 80, '#B4B8C1'),
  noNotification: createPaleImage(
    154,
    121,
    'bell',
    text('z', [116, 34, 16], { colour: pale, bold: true }),
    text('z', [128, 20, 12], { colour: pale, bold: true }),
  ),
  ottServerMaintenance: createPaleImage(
    200,
    140,
    'television-simple',
    disc(142, 96, 19, pale),
    glyph('wrench', [129, 83, 26], white, { weight: 'fill' }),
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
  hotCommentTitleImg: createCommentTitle('hans', ink),
  hotCommentTitleImg_dark: createCommentTitle('hans', paper),
  hotCommentTitleImg_tra: createCommentTitle('hant', ink),
  hotCommentTitleImg_tra_dark: createCommentTitle('hant', paper),
  reply: createReplyButton('hans'),
  reply_tra: createReplyButton('hant'),
  godTag: createStamp('hans'),
  godTag_tra: createStamp('hant'),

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
  visual_frontTutorial_44: createDrawing(160, 44, group('scale(2.15)', drawWordmark(grey))),
  'qrBg.gif': createDrawing(
    100,
    100,
    box([0, 0, 100, 100], white),
    line(drawCorners(100, 6, 16), accent, 4),
  ),
} satisfies Record<string, Drawing>;
