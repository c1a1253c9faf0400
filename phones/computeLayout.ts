/*
 * Turns a rendered test tree into a tree of boxes with sizes and positions. One walk builds a Yoga
 * node for each view, styled by what `getStyle` resolves and `applyStyle` passes to Yoga's
 * setters. After the calculation, a second walk reads the results into plain objects. Both walks
 * get children from `getChildViews`, so a view and its node share the same index. Texts are
 * leaves, whose size comes from `estimateTextSize`.
 */
import type { TextStyle } from 'react-native';
import {
  Align,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  loadYoga,
  MeasureMode,
  type Node,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout/load';
import { estimateTextSize } from './estimateTextSize.ts';

export type View = typeof import('@testing-library/react-native')['screen']['container'];

/** The layout of a view, in points. `left` and `top` are relative to the parent. */
export type Box = {
  view: View;
  style: TextStyle;
  left: number;
  top: number;
  width: number;
  height: number;
  boxes: Box[];
};

const yoga = loadYoga();

/** Computes the layout of a screen with Yoga, as React Native does on phones. */
export async function computeLayout(screen: View, width: number, height: number): Promise<Box> {
  const { Config, Node } = await yoga;
  const config = Config.create();
  config.setErrata(Errata.All);
  // Rounds to thirds of a point, so 10.4 becomes about 10.33.
  config.setPointScaleFactor(3);

  function build(view: View): Node {
    const node = Node.create(config);
    applyStyle(node, getStyle(view));
    if (isText(view)) {
      // Without a limit, the text wraps only at its line breaks. With an exact width, Yoga has
      // already settled the width, so only the estimated height counts.
      node.setMeasureFunc((maxWidth, mode) => {
        const size = estimateTextSize(view, mode === MeasureMode.Undefined ? Infinity : maxWidth);
        return mode === MeasureMode.Exactly ? { ...size, width: maxWidth } : size;
      });
    }
    // Yoga allows no children in a node with a measure function. This holds because
    // `getChildViews` returns none for texts.
    for (const [at, child] of getChildViews(view).entries()) node.insertChild(build(child), at);
    return node;
  }
  const read = (view: View, node: Node): Box => ({
    ...node.getComputedLayout(),
    view,
    style: getStyle(view),
    boxes: getChildViews(view).map((child, at) => read(child, node.getChild(at))),
  });

  const node = build(screen);
  node.setWidth(width);
  node.setHeight(height);
  node.calculateLayout(width, height);
  const box = read(screen, node);
  // Yoga's nodes live in WebAssembly memory, which isn't garbage-collected, so free them by hand,
  // but only after `read` has copied the layout.
  node.freeRecursive();
  config.free();
  return box;
}

const isText = ({ type }: View) => type === 'Text' || type === 'TextInput';

const getChildViews = (view: View) =>
  isText(view) ? [] : view.children.filter((child) => typeof child !== 'string');

/** Default styles of native views. */
const nativeStyles: Record<string, TextStyle> = {
  ActivityIndicator: { width: 20, height: 20 },
  AndroidSwitch: { width: 47, height: 27 },
  // The size of most bundled images, which are icons.
  Image: { width: 24, height: 24 },
  Modal: { position: 'absolute', width: '100%', height: '100%' },
  RCTRefreshControl: { position: 'absolute' },
  RCTScrollView: { flexGrow: 1, flexShrink: 1, overflow: 'scroll' },
  RCTSwitch: { width: 51, height: 31 },
};

/**
 * The content view of a scroll view is styled by its parent's `contentContainerStyle` and
 * `horizontal`, not by its own props. Later spreads win: a view's style overrides the direction,
 * which overrides the native defaults.
 */
export function getStyle({ type, props, parent }: View): TextStyle {
  const { StyleSheet } = jest.requireActual<typeof import('react-native')>('react-native');
  const list = type === 'View' && parent?.type === 'RCTScrollView' ? parent.props : undefined;
  return {
    ...nativeStyles[type],
    ...((list ?? props).horizontal && { flexDirection: 'row' }),
    ...StyleSheet.flatten<TextStyle>(list ? list.contentContainerStyle : props.style),
  };
}

const enums = {
  alignContent: Align,
  alignItems: Align,
  alignSelf: Align,
  display: Display,
  flexDirection: FlexDirection,
  flexWrap: Wrap,
  justifyContent: Justify,
  overflow: Overflow,
  position: PositionType,
};
const gaps = { gap: Gutter.All, rowGap: Gutter.Row, columnGap: Gutter.Column };

/** `marginTop: 8` becomes `setMargin(Edge.Top, 8)`, and `alignSelf: 'flex-end'` `setAlignSelf(Align.FlexEnd)`. */
function applyStyle(node: Node, style: TextStyle) {
  // Ignores colors and other styles that don't affect the layout, as Yoga has no setters for them.
  const set = (name: string, ...values: unknown[]) =>
    Reflect.get(node, `set${toPascalCase(name)}`)?.apply(node, values);
  for (const [name, value] of Object.entries<unknown>(style)) {
    if (value === undefined || value === null) continue;
    // `paddingLeft` gives `padding` and `Left`, `borderTopWidth` gives `border` and `Top`, and
    // `margin` gives an empty side, which becomes `All`. Names that don't match keep the defaults:
    // `left` ends as `setPosition(Edge.Left, value)`, while `width` names no edge and ends as
    // `setWidth(value)`.
    const [, kind = 'position', side = toPascalCase(name)] =
      /^(margin|padding|border)(.*?)(?:Width)?$/.exec(name) ?? [];
    const edge = Reflect.get(Edge, side.replace(/^(Inset)?$/, 'All'));
    if (name in enums) {
      const enumValue = Reflect.get(Reflect.get(enums, name), toPascalCase(String(value)));
      // Yoga's `setPosition` sets the offset of an edge, so the style `position` needs another
      // setter.
      set(name === 'position' ? 'positionType' : name, enumValue);
    } else if (name in gaps) set('gap', Reflect.get(gaps, name), value);
    else if (edge === undefined) set(name, value);
    else set(kind, edge, value);
  }
}

const toPascalCase = (name: string) =>
  name.replace(/(?:^|-)(\w)/g, (_, letter: string) => letter.toUpperCase());
