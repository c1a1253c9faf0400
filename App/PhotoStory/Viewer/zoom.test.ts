/*
 * Checks the zoom geometry with numbers that can be worked out by hand, on a viewport of 360 by
 * 640. The functions under test are pure, so each case passes a transform and compares the one
 * that comes back. Most cases share `layout`, an image of 360 by 240 at scale 1, so the limits on
 * its offset follow from the scale alone.
 */
import {
  applyDragResistance,
  clampTransform,
  fitToViewport,
  getAllowedPagingDirections,
  INITIAL_TRANSFORM,
  scaleAroundPoint,
  shouldCloseOnPinch,
  toggleZoom,
} from './zoom';

const viewport = { width: 360, height: 640 };
const at = (scale: number, x = 0, y = 0) => ({ scale, x, y });

test.each([
  ['wide', { width: 1000, height: 500 }, [360, 180]],
  ['tall', { width: 500, height: 2000 }, [160, 640]],
  ['of unknown size', {}, [360, 640]],
  ['without a width', { width: 0, height: 500 }, [360, 640]],
])('an image that is %s fits into the viewport', (_, image, [width, height]) => {
  expect(fitToViewport(image, viewport)).toEqual({ width, height });
});

test('the part of the image under the fingers follows them during a pinch', () => {
  const before = { x: 60, y: -100 };
  const after = { x: 20, y: 40 };
  const transform = scaleAroundPoint(at(1.5, 30, -10), 3, before, after);
  // The same spot in the image's own coordinates: (60 - 30) / 1.5 = 20 and (-100 + 10) / 1.5 =
  // -60. Mapping it through the new transform must land on `after`.
  const under = { x: (before.x - 30) / 1.5, y: (before.y + 10) / 1.5 };
  expect(transform.x + transform.scale * under.x).toBeCloseTo(after.x);
  expect(transform.y + transform.scale * under.y).toBeCloseTo(after.y);
});

const layout = { image: { width: 360, height: 240 }, viewport };

// At scale 2 the image is 720 by 480, so x may reach (720 - 360) / 2 = 180, while y stays 0
// because 480 is less than 640.
test.each([
  ['stays where it is if its edges are outside the viewport', at(2, 100, 0), at(2, 100, 0)],
  ['moves back if there is a gap beside it', at(2, 300, 90), at(2, 180, 0)],
  ['returns to scale 1 after a small pinch', at(0.9, 10, 10), at(1, 0, 0)],
  ['returns to the maximum scale', at(9), at(4)],
])('a released image %s', (_, transform, expected) => {
  expect(clampTransform(transform, layout)).toEqual(expected);
  expect(shouldCloseOnPinch(transform)).toBe(false);
});

test('an image that is dragged beyond its edges follows more slowly', () => {
  // 240 is 60 beyond the limit of 180, and a third of that is kept: 180 + 20. The limit for y is
  // 0, so -30 becomes -10.
  expect(applyDragResistance(at(2, 240, -30), layout)).toEqual(at(2, 200, -10));
});

test('a double tap zooms in at its position, the next one zooms out', () => {
  const transform = toggleZoom(INITIAL_TRANSFORM, layout, { x: 50, y: 0 });
  expect(transform.scale).toBeCloseTo(640 / 240);
  expect(transform.x + transform.scale * 50).toBeCloseTo(50);
  expect(toggleZoom(transform, layout, { x: 0, y: 0 })).toEqual(INITIAL_TRANSFORM);
});

test.each([
  [at(1), true, true],
  [at(2), false, false],
  [at(2, 180), true, false],
  [at(2, -180), false, true],
])('at %j a swipe opens the previous page: %s, the next page: %s', (transform, back, forward) => {
  expect(getAllowedPagingDirections(transform, layout)).toEqual({ back, forward });
});
