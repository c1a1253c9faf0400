export type Point = { x: number; y: number };
export type Size = { width: number; height: number };
/** The image's zoom factor, and the offset of its center from the center of the viewport. */
export type Transform = Point & { scale: number };
/** The size of the image at scale 1, and the area in which it is displayed. */
export type ZoomLayout = { image: Size; viewport: Size };

export const INITIAL_TRANSFORM: Transform = { x: 0, y: 0, scale: 1 };

/** Pinching an image below this scale closes the viewer. */
const CLOSE_SCALE = 0.75;

/** Returns the largest size at which the whole image is visible. An image of unknown size fills the viewport. */
export function fitToViewport({ width = 0, height = 0 }: Partial<Size>, viewport: Size): Size {
  if (!(width > 0 && height > 0)) return viewport;
  const scale = Math.min(viewport.width / width, viewport.height / height);
  return { width: width * scale, height: height * scale };
}

/** Scales the image. The part of the image at `center` moves to `newCenter`, by default the same point. */
export const scaleAroundPoint = (
  transform: Transform,
  scale: number,
  center: Point,
  newCenter = center,
): Transform => ({
  scale,
  x: newCenter.x - ((center.x - transform.x) * scale) / transform.scale,
  y: newCenter.y - ((center.y - transform.y) * scale) / transform.scale,
});

export const translateTransform = (transform: Transform, offset: Point, factor = 1): Transform => ({
  ...transform,
  x: transform.x + offset.x * factor,
  y: transform.y + offset.y * factor,
});

export const shouldCloseOnPinch = ({ scale }: Transform) => scale < CLOSE_SCALE;

/** Limits the scale and the position. The image animates to the returned transform after each gesture. */
export function clampTransform(
  transform: Transform,
  layout: ZoomLayout,
  center: Point = INITIAL_TRANSFORM,
): Transform {
  const scale = clamp(1, transform.scale, getMaxScale(layout));
  const { x, y } = scaleAroundPoint(transform, scale, center);
  const max = getMaxOffset(layout, scale);
  return { scale, x: clamp(-max.x, x, max.x), y: clamp(-max.y, y, max.y) };
}

/** Slows down drags beyond the edges of the image to a third of the finger's speed. */
export function applyDragResistance(transform: Transform, layout: ZoomLayout): Transform {
  const max = getMaxOffset(layout, transform.scale);
  const resist = (offset: number, maxOffset: number) => {
    const inside = clamp(-maxOffset, offset, maxOffset);
    return inside + (offset - inside) / 3;
  };
  return { ...transform, x: resist(transform.x, max.x), y: resist(transform.y, max.y) };
}

/** Returns the transform after a double tap. Zooms in to at least scale 2, or zooms out again. */
export const toggleZoom = (transform: Transform, layout: ZoomLayout, center: Point): Transform =>
  transform.scale > 1
    ? INITIAL_TRANSFORM
    : clampTransform(scaleAroundPoint(transform, getFillScale(layout), center), layout, center);

/** Returns the directions in which a swipe changes the page. In other directions, a swipe moves the zoomed image. */
export function getAllowedPagingDirections({ x, scale }: Transform, layout: ZoomLayout) {
  const max = getMaxOffset(layout, scale).x;
  return { back: x > max - 1, forward: x < 1 - max };
}

function getFillScale({ image, viewport }: ZoomLayout): number {
  return clamp(2, Math.max(viewport.width / image.width, viewport.height / image.height), 8);
}

function getMaxScale(layout: ZoomLayout): number {
  return Math.max(4, getFillScale(layout));
}

/** Returns the maximum distance between the center of the image and the center of the viewport. */
function getMaxOffset({ image, viewport }: ZoomLayout, scale: number): Point {
  const half = (side: keyof Size) => Math.max(0, (image[side] * scale - viewport[side]) / 2);
  return { x: half('width'), y: half('height') };
}

function clamp(min: number, value: number, max: number): number {
  return Math.min(Math.max(min, value), max);
}
