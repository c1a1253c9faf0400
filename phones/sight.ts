import { type Box, layOut, styleOf, type View } from './layout.ts';
import { os, window } from './system.ts';
import { sizeOfText } from './textSize.ts';

/** Of a header, with the clock above it. */
const HEADER = 91;
/** So high is what a finger hits. */
const FINGER = 48;

/** What the reader of a screen can't see on a phone, however he scrolls, or hardly hits in its header. */
export async function findUnseen(screen: View | undefined): Promise<string[]> {
  if (!screen) throw new Error('there is no screen');
  const [header] = screen.queryAll(({ type }) => type === 'RNSScreenStackHeaderConfig');
  const hasHeader = header?.props.hidden === false;
  const box = await layOut(screen, window.width, window.height - (hasHeader ? HEADER : 0));
  return [...unseenIn(box, { left: 0, top: 0 }, box)];
}

const picture = /WebView|Image|Video|Map|Camera|Banner/;

type Place = Pick<Box, 'left' | 'top'>;
type Room = Pick<Box, 'width' | 'height'>;

/** `from` is where the box around begins in the room that the reader can scroll through. */
function* unseenIn(box: Box, from: Place, room: Room): Generator<string> {
  const { view, style, boxes, width, height } = box;
  // Closed, or still to come.
  if (style.display === 'none' || style.opacity === 0 || style.height === 0) return;
  // A finger draws it into sight.
  if (view.props.onMoveShouldSetResponder) return;
  const left = from.left + box.left;
  const top = from.top + box.top;
  const isPicture = picture.test(view.type);
  if (isPicture && (width === 0 || height === 0)) {
    yield `${width} points wide and ${height} high: ${tell(view)}`;
  } else if (isPicture || view.type === 'Text') {
    const end = top + height;
    // Pictures may be cut on purpose.
    if (!/Image|Video/.test(view.type) && end > room.height + 1) {
      yield `below the end: ${tell(view)} ends at ${end} of ${room.height} points`;
    }
    if (left >= room.width || left + width < 0 || end < 0) {
      yield `outside: ${tell(view)} stands ${left} points to the right and ${top} down`;
    }
  }

  // Android's headers cut off what `hitSlop` would add.
  if (view.props.onStartShouldSetResponder && height < FINGER && isInHeader(view)) {
    yield `too low for a finger: ${tell(view)} is ${height} points high`;
  }

  if (os === 'android' && view.type === 'Text' && isTight(box) && !namesFont(view)) {
    yield `the last letter, where the reader has chosen a font: ${tell(view)} names none`;
  }

  const isOpen = (style.overflow ?? 'visible') === 'visible';
  const scrolled = style.overflow === 'scroll' ? boxes : [];
  const ownRoom = {
    width: Math.max(width, ...scrolled.map((content) => content.width)),
    height: Math.max(height, ...scrolled.map((content) => content.height)),
  };
  for (const inner of boxes) {
    // What only hangs out of its box a little may be meant so.
    const isFree = inner.style.position === 'absolute' || style.display === 'contents';
    if (isOpen && !isFree && inner.top + inner.height / 2 > height) {
      yield `below the end: ${tell(inner.view)} begins at ${inner.top} of ${height} points`;
    } else if (isOpen) yield* unseenIn(inner, { left, top }, room);
    else yield* unseenIn(inner, { left: 0, top: 0 }, ownRoom);
  }
}

const isInHeader = ({ type, parent }: View): boolean =>
  type === 'RNSScreenStackHeaderSubview' || (parent !== null && isInHeader(parent));

/** As wide as its letters. */
const isTight = ({ view, style: { paddingLeft = 0, paddingRight = 0 }, width }: Box) =>
  Math.abs(width - Number(paddingLeft) - Number(paddingRight) - sizeOfText(view, Infinity).width) <
  0.5;

/** Android measures a text without a font in its own one, and draws it in the reader's. */
const namesFont = (text: View): boolean =>
  styleOf(text).fontFamily !== undefined ||
  text.children.every((part) => typeof part !== 'string' && namesFont(part));

/** Names a view by its first text or picture, and by the components that this stands in. */
function tell(view: View): string {
  const find = (name: RegExp) =>
    view.queryAll(({ type }) => name.test(type), { includeSelf: true });
  const [seen = view] = [...find(/^Text$/), ...find(picture)];
  const text = textOf(seen).slice(0, 20);
  return [text ? `the text "${text}"` : seen.type, ...ownersOf(seen)].join(' in ');
}

const textOf = (view: View): string =>
  view.children.map((part) => (typeof part === 'string' ? part : textOf(part))).join('');

function ownersOf({ unstable_fiber: fiber }: View): string[] {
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
