/*
 * Builds the pictures that show which phone setting to tap, put together as SVG from boxes, glyphs
 * and text. One function lays out a settings page around a highlighted middle row, and small
 * helpers return the markup for its icon and its switch. A theme supplies the neutral colors,
 * while the accent, green and grey stay the same in light and dark. The drawings are created once,
 * when the module loads.
 */
import { drawLogoMark } from './brand.ts';
import {
  type ChineseScript,
  colors,
  createDrawing,
  type Drawing,
  drawBox,
  drawGlyph,
  drawGroup,
  text,
} from './draw.ts';

const { accent, green, grey, ink, paper, white } = colors;

type Theme = { ground: string; card: string; words: string; faint: string };

const light: Theme = {
  ground: '#EEF0F4',
  card: white,
  words: ink,
  faint: '#DFE2E8',
};
const dark: Theme = {
  ground: '#2A2C31',
  card: '#3A3D44',
  words: paper,
  faint: '#50545D',
};

/**
 * Corner radius, offset and scale are all fractions of `size`, so the icon keeps its proportions
 * at any size.
 */
const drawAppIcon = (x: number, y: number, size: number): string =>
  drawBox([x, y, size, size], accent, size * 0.24) +
  drawGroup(
    `translate(${x + size * 0.15} ${y + size * 0.13}) scale(${size * 0.007})`,
    drawLogoMark(white),
  );

/**
 * The glyph fills 70% of the tile with 15% left on each side: a size of 50 gives a glyph of 35,
 * inset by 7.5.
 */
const drawIconTile = (
  iconName: string,
  color: string,
  x: number,
  y: number,
  size: number,
): string =>
  drawBox([x, y, size, size], color, size * 0.24) +
  drawGlyph(iconName, [x + size * 0.15, y + size * 0.15, size * 0.7], white, { weight: 'fill' });

/**
 * `right` is the outer edge and `middle` the vertical center. The knob's center lies 12 from that
 * edge and its radius is 10, which leaves a rim of 2.
 */
const drawEnabledSwitch = (right: number, middle: number): string =>
  drawBox([right - 40, middle - 12, 40, 24], green, 12) +
  `<circle cx="${right - 12}" cy="${middle}" r="10" fill="${white}"/>`;

type Row = {
  label: string;
  /** Defaults to the app's icon. */
  icon?: readonly [glyph: string, color: string];
  accessory?: 'arrow' | 'switch' | 'tick';
};

const rowHeight = 44;

/** A page of the phone's settings. The row to tap is highlighted, the others are only outlined. */
function createSettingsPageImage(
  { label, icon, accessory = 'arrow' }: Row,
  { width = 330, height = 154, theme = light, script = 'hans' as ChineseScript, corner = 12 } = {},
): Drawing {
  // With the default height of 154, the highlighted row runs from 55 to 99 and the card of three
  // rows from 11 to 143. A height below 132 would cut the card off.
  const top = (height - rowHeight) / 2;
  const middle = height / 2;
  const right = width - 30;
  // `row` counts from the highlighted row: -1 is the one above it, 1 the one below.
  const hint = (row: number, length: number): string =>
    drawBox([30, middle + row * rowHeight - 12, 24, 24], theme.faint, 6) +
    drawBox([66, middle + row * rowHeight - 5, length, 10], theme.faint, 5);
  const ends = {
    arrow: drawGlyph('caret-right', [right - 16, middle - 9, 18], grey),
    switch: drawEnabledSwitch(right, middle),
    tick: drawGlyph('check', [right - 20, middle - 11, 22], accent, { weight: 'bold' }),
  };
  // Later shapes cover earlier ones, so the highlighted box has to follow the card. It sticks out
  // 6 beyond the card on both sides.
  return createDrawing(
    width,
    height,
    drawBox([0, 0, width, height], theme.ground, corner),
    drawBox([16, top - rowHeight, width - 32, rowHeight * 3], theme.card, 10),
    hint(-1, 84),
    hint(1, 62),
    drawBox(
      [10, top - 2, width - 20, rowHeight + 4],
      theme.card,
      10,
      `stroke="${accent}" stroke-width="2"`,
    ),
    icon ? drawIconTile(...icon, 30, middle - 12, 24) : drawAppIcon(30, middle - 12, 24),
    text(label, [66, middle + 5.5, 15], {
      color: theme.words,
      anchor: 'start',
      bold: true,
      script,
    }),
    ends[accessory],
  );
}

/** The phone's home screen with the settings app highlighted. */
const homeScreen = createDrawing(
  330,
  154,
  drawBox([0, 0, 330, 154], light.ground, 12),
  ...[26, 182, 260].map((x) => drawBox([x, 43, 44, 44], light.faint, 11)),
  ...[30, 186, 264].map((x) => drawBox([x, 99, 36, 8], light.faint, 4)),
  drawBox([82, 21, 88, 112], white, 14, `stroke="${accent}" stroke-width="2"`),
  drawIconTile('gear-six', grey, 101, 35, 50),
  text('设定', [126, 111, 15], { bold: true }),
);

/**
 * `script` selects the label's wording and is also passed on for drawing it, so the two can't
 * disagree.
 */
const createIosTrackingSettingImage = (script: ChineseScript, theme: Theme): Drawing =>
  createSettingsPageImage(
    {
      label: script === 'hans' ? '允许App请求跟踪' : '允許App要求追蹤',
      icon: ['target', colors.blue],
      accessory: 'switch',
    },
    { width: 375, height: 211, theme, script, corner: 0 },
  );

/**
 * `satisfies` checks that each value is a drawing but keeps the exact names in the type.
 */
export const tutorials = {
  // Instructions for giving the app access to the camera and the photos
  bitmapSettings: homeScreen,
  imageUploadedFromIos720: createSettingsPageImage({
    label: '私隐',
    icon: ['hand-palm', colors.blue],
  }),
  imageUploadedFromIos720Copy: createSettingsPageImage({ label: '相机', icon: ['camera', grey] }),
  cameraTutorialIos4: createSettingsPageImage({ label: 'Vornix', accessory: 'switch' }),
  albumTutorialIos3: createSettingsPageImage({ label: '相片', icon: ['images', colors.violet] }),
  albumTutorialIos4: createSettingsPageImage({
    label: '所有相片',
    icon: ['images', colors.violet],
    accessory: 'tick',
  }),
  bitmapZabro: createSettingsPageImage({ label: 'Vornix' }),
  rectangle: createSettingsPageImage({ label: '权限', icon: ['shield-check', green] }),
  rectangle2: createSettingsPageImage({
    label: '相机',
    icon: ['camera', grey],
    accessory: 'switch',
  }),

  // Instructions for allowing apps to request tracking
  idfaTutorial: createIosTrackingSettingImage('hans', light),
  idfaTutorial_dark: createIosTrackingSettingImage('hans', dark),
  idfaTutorial_hant: createIosTrackingSettingImage('hant', light),
  idfaTutorial_hant_dark: createIosTrackingSettingImage('hant', dark),
} satisfies Record<string, Drawing>;
