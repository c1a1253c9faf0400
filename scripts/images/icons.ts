/*
 * Builds a table of small drawings and exports it for `render.ts`, which turns a key such as
 * `icoHome` into the file name. Simple entries call `icon` or `badge` directly, while the helpers
 * above the table handle the ones that need a transform, a letter or several shapes. A helper
 * returns a `Drawing` (width, height and SVG markup), so one result can be wrapped by another
 * helper that passes its markup on. The table is evaluated once, when the module loads, and the
 * helpers are `const` functions, so they must stay above it.
 */
import {
  badge,
  colors,
  createDrawing,
  type Drawing,
  drawBox,
  drawDisc,
  drawGlyph,
  drawGroup,
  drawLine,
  icon,
  text,
} from './draw.ts';

const { accent, blue, green, grey, ink, red, violet, white } = colors;

/** For icons on the yellow labels in the corner of an image. */
const brown = '#4A2E00';

/**
 * `as const` keeps the type of `weight` as the literal 'fill' instead of widening it to string.
 * Entries that also need an `inner` size spread this object first, as in `{ ...fill, inner: 30 }`,
 * so the shared object itself is not changed.
 */
const fill = { weight: 'fill' } as const;
const bold = { weight: 'bold' } as const;

/**
 * The opacity is set on a group around the finished markup, so the icon fades as one picture and
 * overlapping shapes do not show through each other. The size and the color stay the same, which
 * lets a dimmed icon take the place of its normal version without a shift in the layout.
 */
const reduceIconOpacity = ({ width, height, markup }: Drawing): Drawing =>
  createDrawing(width, height, `<g opacity="0.35">${markup}</g>`);

/**
 * Turns the drawing around its own center. For a 24 by 24 icon, the transform is `rotate(180 12
 * 12)`, which moves a point (x, y) to (24 - x, 24 - y), so the shape stays inside the view box.
 * Without the center, SVG would turn it around the corner 0 0, and everything would land at
 * negative coordinates, out of sight. The opening quotation mark is made this way from the closing
 * one, so the two match.
 */
const rotate180 = ({ width, height, markup }: Drawing): Drawing =>
  createDrawing(width, height, drawGroup(`rotate(180 ${width / 2} ${height / 2})`, markup));

/**
 * The disc has a radius of 11 around the center 12, which leaves a margin of 1 unit on each side
 * of the 24 unit square. The text is placed at y 17.2 and not at 12 because SVG positions text by
 * its baseline, so a letter of size 15 has to start below the middle to look centered.
 */
const createLetterIcon = (letter: string, color: string): Drawing =>
  createDrawing(
    24,
    24,
    drawDisc(12, 12, 11, color),
    text(letter, [12, 17.2, 15], { color: white, bold: true }),
  );

/**
 * Draws a capital A that is exactly `letterHeight` units high, with the same line width at any
 * height. The path runs from y -9 to 9 around the origin, so it is 18 units high before scaling,
 * and the translation then puts its middle at 12 12. Scaling would also change the line width, so
 * that is divided by the same factor: for 10, the scale is 0.556 and the width 2.7; for 17, they
 * are 0.944 and 1.59. Both give 1.5 in the final icon. The height must not be 0, as it is a
 * divisor.
 */
const createFontSizeIcon = (letterHeight: number): Drawing =>
  createDrawing(
    24,
    24,
    drawGroup(
      `translate(12 12) scale(${letterHeight / 18})`,
      drawLine('M-7.5 9 0-9 7.5 9M-4.9 3h9.8', grey, 27 / letterHeight),
    ),
  );

/** The share icon, moved down a little. In the icon package, it is placed higher than other icons. */
const createShareIcon = (size: number, color: string): Drawing =>
  createDrawing(size, size, drawGlyph('share-fat', [0, 0.045 * size, size], color));

/** An arrow at the edge of a card. `side` is -1 for left, 1 for right. */
const createCardEdgeArrow = (side: -1 | 1, background: string, arrowColor: string): Drawing => {
  // The box starts at x -12 and ends at 22. The part left of 0 lies outside the image and is cut
  // off together with its rounded corners, whose radius of 11 is less than the 12 hidden units.
  // The tab is therefore straight where it touches the edge and round on the other side. The arrow
  // spans y 36 to 54, so its middle is at 45, like that of the box and of the image.
  const left = createDrawing(
    25,
    90,
    drawBox([-12, 15, 34, 60], background, 11),
    drawGlyph('caret-left', [1, 36, 18], arrowColor, bold),
  );
  // The right arrow is the mirrored left one, so both follow any change to the shapes above.
  // `scale(-1 1)` flips the drawing to negative x values, and the translation by 25 brings it
  // back: x becomes 25 - x, and the box from -12 to 22 now spans 3 to 37. The translation must
  // equal the width of the image.
  return side === -1
    ? left
    : createDrawing(25, 90, drawGroup('translate(25 0) scale(-1 1)', left.markup));
};

/** The app tints some of the icons, so their color here does not matter. */
export const icons = {
  // Tab bar
  icoHome: icon('house', 25, grey),
  icoHomeFill: icon('house', 25, grey, fill),
  icoIssue: icon('stack', 25, grey),
  icoIssueFill: icon('stack', 25, grey, fill),
  ico_person_default: icon('user', 25, grey),
  ico_person_fill: icon('user', 25, grey, fill),

  // Headers
  icoBack: icon('caret-left', 24, grey),
  icoBackAndroid: icon('arrow-left', 24, grey),
  icoCloseBar: icon('x', 28, grey),
  icoCloseDefault: icon('x', 24, grey),
  icoCloseDim: icon('x', 32, grey, { inner: 26 }),
  icoMoreBar: icon('dots-three', 24, grey, bold),
  icoMoreBarAndroid: icon('dots-three-vertical', 24, grey, bold),
  icoShare: createShareIcon(28, grey),
  icoShareBottom: createShareIcon(24, grey),
  vx_icoShare: createShareIcon(20, grey),
  icoShareIosBar: icon('export', 24, grey),
  icoShareAndroidBar: icon('share-network', 24, grey),
  icoShareIosInvert: createShareIcon(28, white),
  icoBackBarInvert: icon('caret-left', 24, white),
  icoBookmarkBarInvert: icon('bookmark-simple', 24, white),

  // Web pages
  icoBackIosDefault: icon('caret-left', 24, grey),
  icoBackIosDim: reduceIconOpacity(icon('caret-left', 24, grey)),
  icoForwardIosDefault: icon('caret-right', 24, grey),
  icoForwardIosDim: reduceIconOpacity(icon('caret-right', 24, grey)),
  icoSafariDefault: icon('compass', 24, grey),
  icoSafariCopyLinkDefault: icon('link-simple', 24, grey),
  icoBrowserDefault: icon('globe-simple', 24, grey),

  // Search
  vx_search: icon('magnifying-glass', 16, grey),
  search: icon('magnifying-glass', 16, grey),
  ico_search_invert: icon('magnifying-glass', 16, blue),
  clear: icon('x-circle', 16, grey, fill),
  icoOttCloseDim: icon('x-circle', 12, grey, fill),

  // Cards and lists
  vx_icoSponsor: icon('megaphone-simple', 24, accent, fill),
  icoSponsor: icon('megaphone-simple', 24, accent, fill),
  ico_cart: icon('shopping-cart-simple', 24, accent, fill),
  icoGalleryIndicator: createDrawing(18, 12, drawGlyph('images', [1.5, -1.5, 15], white, fill)),
  vx_icoGalleryIndicator: icon('image', 8, white, { ...fill, inner: 9 }),
  icoVideoIndicator: icon('play', 12, white, fill),
  button_play: icon('play', 48, white, { ...fill, inner: 30 }),
  soundOff: icon('speaker-slash', 20, white, fill),
  soundOn: icon('speaker-high', 20, white, fill),
  vx_button_play: icon('play', 36, white, { ...fill, inner: 22 }),
  vx_button_play_small: icon('play', 15, brown, { ...fill, inner: 11 }),
  vx_issue_small: icon('stack', 15, brown, { ...fill, inner: 13 }),
  vx_photostory_small: icon('images', 15, brown, { ...fill, inner: 13 }),
  indiFeature: createDrawing(
    28,
    16,
    drawBox([0, 0, 28, 16], accent, 3),
    drawGlyph('star', [8, 2, 12], white, fill),
  ),
  left: createCardEdgeArrow(-1, '#EEF0F3', grey),
  leftDark: createCardEdgeArrow(-1, '#3A3D44', '#C3C7CE'),
  right: createCardEdgeArrow(1, '#EEF0F3', grey),
  rightDark: createCardEdgeArrow(1, '#3A3D44', '#C3C7CE'),
  expand_down: icon('caret-down', 16, grey),
  expand_up: icon('caret-up', 16, grey),
  icoDownArrow: icon('caret-down', 24, grey),
  icoGo_new: icon('caret-right', 16, grey),

  // Articles
  icoTime: icon('clock', 16, grey),
  icoQuoteOpen: rotate180(icon('quotes', 24, accent, fill)),
  icoQuoteClose: icon('quotes', 24, accent, fill),
  icoSwipeCueLeft: icon('hand-swipe-left', 24, grey),
  icoSwipeCueRight: icon('hand-swipe-right', 24, grey),
  icoBackArrow: icon('arrow-left', 20, white),
  vx_fontScale: icon('text-aa', 20, grey),
  icoFontSizeS: createFontSizeIcon(10),
  icoFontSizeL: createFontSizeIcon(17),
  icoReloadStroke: icon('arrow-clockwise', 20, grey),

  // Photo stories and issues, on a dark background
  icoCloseInvert: icon('x', 28, white),
  icoPhotoViewBarInvert: icon('image-square', 28, white),
  icoGridViewBarInvert: icon('squares-four', 28, white),
  icoPullDownInvert: icon('caret-down', 16, white),
  pullDown: icon('caret-down', 24, white),
  icoPullUpInvert: icon('caret-up', 24, white),
  galleryPrevious: createDrawing(
    40,
    80,
    drawBox([-12, 16, 48, 48], '#000000', 12, 'opacity="0.45"'),
    drawGlyph('caret-left', [5, 28, 24], white),
  ),
  galleryNext: createDrawing(
    40,
    80,
    drawBox([4, 16, 48, 48], '#000000', 12, 'opacity="0.45"'),
    drawGlyph('caret-right', [11, 28, 24], white),
  ),

  // Comments, likes and bookmarks
  icoCommentBar: icon('chat-circle', 24, grey),
  icoBookmark: icon('bookmark-simple', 24, grey),
  icoBookmarkFill: icon('bookmark-simple', 24, accent, fill),
  icoLike: icon('thumbs-up', 18, grey),
  icoLikeOn: icon('thumbs-up', 18, accent, fill),
  loadComment: icon('chat-circle-dots', 20, grey),
  cross: icon('x', 16, grey),
  crossCommentPopup: icon('x', 24, ink),
  crossCommentPopupWhite: icon('x', 24, white),
  icoTrash: icon('trash', 24, grey),

  // Checkboxes
  radioOn: icon('check-circle', 24, accent, fill),
  radioOff: icon('circle', 24, grey),
  btn_checkBox_on: icon('check-square', 20, accent, fill),
  btn_checkBox_off: icon('square', 20, grey),
  icoCheckmark: icon('check', 24, accent),
  icoCheckboxTick: icon('check', 12, white, bold),

  // Account and settings
  icoMobile: icon('device-mobile', 24, grey),
  icoEmail: icon('envelope-simple', 24, grey),
  icoFacebook: createLetterIcon('f', '#3B66C4'),
  icoFbColor: createLetterIcon('f', '#3B66C4'),
  icoGoogle: createLetterIcon('G', '#D9534A'),
  icoGoogleColor: createLetterIcon('G', '#D9534A'),
  myBookmark: icon('bookmark-simple', 24, grey),
  ico_myFollow: icon('user-plus', 24, grey),
  ico_myFuns: icon('users', 24, grey),
  icoAccount: icon('identification-card', 24, grey),
  icoSetting: icon('gear-six', 24, grey),
  icoIdfa: icon('target', 24, grey),
  icoAboutUs: icon('info', 24, grey),

  // Points
  icoQrcodeWhite: icon('qr-code', 32, white),
  icoScannerWhite: icon('scan', 32, white),
  icoScannerDark: icon('hand-arrow-down', 48, white),
  icoScannerDark2: icon('hand-arrow-up', 48, white),
  icoTransactionIn: icon('arrow-circle-down', 28, green, fill),
  icoTransactionOut: icon('arrow-circle-up', 28, blue, fill),
  icoTransactionError: icon('x-circle', 28, red, fill),
  icoScore: icon('coins', 28, accent),
  icoHistory: icon('clock-counter-clockwise', 28, accent),
  removeHistoryLine: icon('trash', 24, grey),

  // Notifications
  icoNotificationEvent: badge('calendar-star', 28, violet),
  icoNotificationLike: badge('thumbs-up', 28, accent),
  icoNotificationReply: badge('chat-circle-text', 28, blue),
  icoNotificationClap: badge('hands-clapping', 28, red),
  icoNotificationECommerce: badge('bag', 28, green),
  icoNotificationMember: badge('crown', 28, accent),
  icoNotificationGeneral: badge('bell', 28, blue),
  icoNotificationWalletCoupon: badge('ticket', 28, red),
  icoNotificationWalletPayment: badge('wallet', 28, green),
  icoNotificationWalletPoint: badge('coins', 28, accent),
  icoNotificationUgcPost: badge('note-pencil', 28, violet),
  icoNotificationUgcAlbum: badge('images-square', 28, violet),
  icoOverlayVideoBig: badge('play', 20, '#00000099'),
  icoOverlayVideoSmall: badge('play', 16, '#00000099'),
  icoRedDotLarge: createDrawing(12, 12, drawDisc(6, 6, 6, red)),
  icoRedDotTransparent: createDrawing(12, 12),

  // Listed in `App/Themes/Images.ts`, but not shown on any screen
  bink: icon('eye', 24, grey),
  btnPlayOval: icon('play-circle', 48, white),
  copy: icon('copy', 24, grey),
  group3: icon('squares-four', 24, grey),
  icoAdd: icon('plus', 24, grey),
  ico_Add: icon('plus-circle', 24, grey),
  icoArrowMoveDefault: icon('arrows-down-up', 24, grey),
  icoArticle: icon('article', 24, grey),
  icoArticleCell: icon('article', 24, grey),
  ico_article_cell: icon('article', 24, grey),
  icoCamera: icon('camera', 24, grey),
  icoCameraSmall: icon('camera', 16, grey),
  icoCoupon: icon('ticket', 24, grey),
  icoFeedback: icon('chat-centered-text', 24, grey),
  icoFlag: icon('flag', 24, grey),
  icoFriends: icon('users-three', 24, grey),
  icoGallery: icon('images', 24, grey),
  icoInfo: icon('info', 24, grey),
  icoNavProfileGuest: icon('user-circle', 24, grey),
  icoNotification: icon('bell', 24, grey),
  icoStar: icon('star', 24, grey),
  icoTicket: icon('ticket', 24, grey),
  icoTickFilled: icon('check-circle', 24, accent, fill),
  icoTipOff: icon('lightbulb', 24, grey),
  icoWallet: icon('wallet', 24, grey),
  shopIcn: icon('storefront', 24, grey),
  vip: icon('crown', 24, accent, fill),
} satisfies Record<string, Drawing>;
