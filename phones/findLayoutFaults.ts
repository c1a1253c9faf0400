import { type Box, computeLayout, getStyle, type View } from './computeLayout.ts';
import { estimateTextSize } from './estimateTextSize.ts';
import { os, window } from './mockedSystem.ts';

/** In points, including the status bar. */
const HEADER_HEIGHT = 91;
/** In points. */
const MIN_TOUCH_HEIGHT = 48;

/** Describes a screen's layout faults: views that the user can't scroll to, and header buttons that are too small. */
export async function findLayoutFaults(screen: View | undefined): Promise<string[]> {
  if (!screen) throw new Error('there is no screen');
  const [header] = screen.queryAll(({ type }) => type === 'RNSScreenStackHeaderConfig');
  const hasHeader = header?.props.hidden === false;
  const box = await computeLayout(
    screen,
    window.width,
    window.height - (hasHeader ? HEADER_HEIGHT : 0),
  );
  return [...findBoxFaults(box, { left: 0, top: 0 }, box)];
}

const mediaView = /WebView|Image|Video|Map|Camera|Banner/;

type Offset = Pick<Box, 'left' | 'top'>;
type Size = Pick<Box, 'width' | 'height'>;

/** `parentOffset` is the position of the view's parent in the scrollable content, whose size is `scrollSize`. */
function* findBoxFaults(box: Box, parentOffset: Offset, scrollSize: Size): Generator<string> {
  const { view, style, boxes, width, height } = box;
  // Skip views that are collapsed or not visible yet.
  if (style.display === 'none' || style.opacity === 0 || style.height === 0) return;
  // Skip views that the user can drag onto the screen.
  if (view.props.onMoveShouldSetResponder) return;
  const left = parentOffset.left + box.left;
  const top = parentOffset.top + box.top;
  const isMedia = mediaView.test(view.type);
  if (isMedia && (width === 0 || height === 0)) {
    yield `${width} points wide and ${height} high: ${describeView(view)}`;
  } else if (isMedia || view.type === 'Text') {
    const end = top + height;
    // Images and videos can be cropped on purpose.
    if (!/Image|Video/.test(view.type) && end > scrollSize.height + 1) {
      yield `below the end: ${describeView(view)} ends at ${end} of ${scrollSize.height} points`;
    }
    if (left >= scrollSize.width || left + width < 0 || end < 0) {
      yield `outside: ${describeView(view)} is at x = ${left}, y = ${top}`;
    }
  }

  // Android's headers ignore `hitSlop`, so the view itself has to be large enough.
  if (view.props.onStartShouldSetResponder && height < MIN_TOUCH_HEIGHT && isInHeader(view)) {
    yield `too small to tap: ${describeView(view)} is ${height} points high`;
  }

  if (os === 'android' && view.type === 'Text' && isAsWideAsItsText(box) && !hasFontFamily(view)) {
    yield `last letter cut off if the user has changed the system font: ${describeView(view)} has no fontFamily`;
  }

  const isOverflowVisible = (style.overflow ?? 'visible') === 'visible';
  const scrolledBoxes = style.overflow === 'scroll' ? boxes : [];
  const contentSize = {
    width: Math.max(width, ...scrolledBoxes.map((content) => content.width)),
    height: Math.max(height, ...scrolledBoxes.map((content) => content.height)),
  };
  for (const childBox of boxes) {
    // Report only views that overflow by more than half. A smaller overflow may be intended.
    const canOverflow = childBox.style.position === 'absolute' || style.display === 'contents';
    if (isOverflowVisible && !canOverflow && childBox.top + childBox.height / 2 > height) {
      yield `below the end: ${describeView(childBox.view)} begins at ${childBox.top} of ${height} points`;
    } else if (isOverflowVisible) yield* findBoxFaults(childBox, { left, top }, scrollSize);
    else yield* findBoxFaults(childBox, { left: 0, top: 0 }, contentSize);
  }
}

const isInHeader = ({ type, parent }: View): boolean =>
  type === 'RNSScreenStackHeaderSubview' || (parent !== null && isInHeader(parent));

/** Whether the view is exactly as wide as its text. */
const isAsWideAsItsText = ({ view, style: { paddingLeft = 0, paddingRight = 0 }, width }: Box) =>
  Math.abs(
    width - Number(paddingLeft) - Number(paddingRight) - estimateTextSize(view, Infinity).width,
  ) < 0.5;

/** Without a `fontFamily`, Android measures text in the default font, but renders it in the user's font. */
const hasFontFamily = (text: View): boolean =>
  getStyle(text).fontFamily !== undefined ||
  text.children.every((part) => typeof part !== 'string' && hasFontFamily(part));

/** Describes a view by its first text or image, and the components that render it. */
function describeView(view: View): string {
  const find = (name: RegExp) =>
    view.queryAll(({ type }) => name.test(type), { includeSelf: true });
  const [target = view] = [...find(/^Text$/), ...find(mediaView)];
  const text = getText(target).slice(0, 20);
  return [text ? `the text "${text}"` : target.type, ...getOwnerComponentNames(target)].join(
    ' in ',
  );
}

const getText = (view: View): string =>
  view.children.map((part) => (typeof part === 'string' ? part : getText(part))).join('');

function getOwnerComponentNames({ unstable_fiber: fiber }: View): string[] {
  const names: string[] = [];
  for (let owner = fiber?._debugOwner; owner; owner = owner._debugOwner) {
    const component = owner.type?.type ?? owner.type?.render ?? owner.type;
    const name = component?.displayName ?? component?.name;
    if (name === 'SceneView') break;
    if (name) names.push(name);
  }
  // Omit the first name, which is the view's own component, for example `Text`.
  return names.slice(1);
}
