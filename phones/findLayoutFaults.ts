import { type Box, computeLayout, getStyle, type View } from './computeLayout.ts';
import { measureText } from './measureText.ts';
import { os, window } from './mockedSystem.ts';

/** Of a header, with the clock above it. */
const HEADER_HEIGHT = 91;
/** So high is what a finger hits. */
const MIN_TOUCH_HEIGHT = 48;

/** What the reader of a screen can't see on a phone, however he scrolls, or hardly hits in its header. */
export async function findLayoutFaults(screen: View | undefined): Promise<string[]> {
  if (!screen) throw new Error('there is no screen');
  const [header] = screen.queryAll(({ type }) => type === 'RNSScreenStackHeaderConfig');
  const hasHeader = header?.props.hidden === false;
  const box = await computeLayout(
    screen,
    window.width,
    window.height - (hasHeader ? HEADER_HEIGHT : 0),
  );
  return [...findFaultsIn(box, { left: 0, top: 0 }, box)];
}

const mediaView = /WebView|Image|Video|Map|Camera|Banner/;

type Offset = Pick<Box, 'left' | 'top'>;
type Size = Pick<Box, 'width' | 'height'>;

/** `from` is where the box around begins in the room that the reader can scroll through. */
function* findFaultsIn(box: Box, from: Offset, scrollSize: Size): Generator<string> {
  const { view, style, boxes, width, height } = box;
  // Closed, or still to come.
  if (style.display === 'none' || style.opacity === 0 || style.height === 0) return;
  // A finger draws it into sight.
  if (view.props.onMoveShouldSetResponder) return;
  const left = from.left + box.left;
  const top = from.top + box.top;
  const isMedia = mediaView.test(view.type);
  if (isMedia && (width === 0 || height === 0)) {
    yield `${width} points wide and ${height} high: ${describeView(view)}`;
  } else if (isMedia || view.type === 'Text') {
    const end = top + height;
    // Pictures may be cut on purpose.
    if (!/Image|Video/.test(view.type) && end > scrollSize.height + 1) {
      yield `below the end: ${describeView(view)} ends at ${end} of ${scrollSize.height} points`;
    }
    if (left >= scrollSize.width || left + width < 0 || end < 0) {
      yield `outside: ${describeView(view)} stands ${left} points to the right and ${top} down`;
    }
  }

  // Android's headers cut off what `hitSlop` would add.
  if (view.props.onStartShouldSetResponder && height < MIN_TOUCH_HEIGHT && isInHeader(view)) {
    yield `too low for a finger: ${describeView(view)} is ${height} points high`;
  }

  if (os === 'android' && view.type === 'Text' && fitsTextWidth(box) && !hasFontFamily(view)) {
    yield `the last letter, where the reader has chosen a font: ${describeView(view)} names none`;
  }

  const isOverflowVisible = (style.overflow ?? 'visible') === 'visible';
  const scrolled = style.overflow === 'scroll' ? boxes : [];
  const contentSize = {
    width: Math.max(width, ...scrolled.map((content) => content.width)),
    height: Math.max(height, ...scrolled.map((content) => content.height)),
  };
  for (const inner of boxes) {
    // What only hangs out of its box a little may be meant so.
    const canOverflow = inner.style.position === 'absolute' || style.display === 'contents';
    if (isOverflowVisible && !canOverflow && inner.top + inner.height / 2 > height) {
      yield `below the end: ${describeView(inner.view)} begins at ${inner.top} of ${height} points`;
    } else if (isOverflowVisible) yield* findFaultsIn(inner, { left, top }, scrollSize);
    else yield* findFaultsIn(inner, { left: 0, top: 0 }, contentSize);
  }
}

const isInHeader = ({ type, parent }: View): boolean =>
  type === 'RNSScreenStackHeaderSubview' || (parent !== null && isInHeader(parent));

/** As wide as its letters. */
const fitsTextWidth = ({ view, style: { paddingLeft = 0, paddingRight = 0 }, width }: Box) =>
  Math.abs(width - Number(paddingLeft) - Number(paddingRight) - measureText(view, Infinity).width) <
  0.5;

/** Android measures a text without a font in its own one, and draws it in the reader's. */
const hasFontFamily = (text: View): boolean =>
  getStyle(text).fontFamily !== undefined ||
  text.children.every((part) => typeof part !== 'string' && hasFontFamily(part));

/** Names a view by its first text or picture, and by the components that this stands in. */
function describeView(view: View): string {
  const find = (name: RegExp) =>
    view.queryAll(({ type }) => name.test(type), { includeSelf: true });
  const [seen = view] = [...find(/^Text$/), ...find(mediaView)];
  const text = getText(seen).slice(0, 20);
  return [text ? `the text "${text}"` : seen.type, ...getOwnerNames(seen)].join(' in ');
}

const getText = (view: View): string =>
  view.children.map((part) => (typeof part === 'string' ? part : getText(part))).join('');

function getOwnerNames({ unstable_fiber: fiber }: View): string[] {
  const names: string[] = [];
  for (let owner = fiber?._debugOwner; owner; owner = owner._debugOwner) {
    const component = owner.type?.type ?? owner.type?.render ?? owner.type;
    const name = component?.displayName ?? component?.name;
    if (name === 'SceneView') break;
    if (name) names.push(name);
  }
  // The first one is the view itself.
  return names.slice(1);
}
