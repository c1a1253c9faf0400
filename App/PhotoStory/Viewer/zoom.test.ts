import { atRest, edges, enlarged, FITTED, fitted, isSmall, soft, tappedTwice } from './zoom';

const frame = { width: 360, height: 640 };
const at = (scale: number, x = 0, y = 0) => ({ scale, x, y });

test.each([
  ['wide', { width: 1000, height: 500 }, [360, 180]],
  ['tall', { width: 500, height: 2000 }, [160, 640]],
  ['of unknown size', {}, [360, 640]],
  ['without a width', { width: 0, height: 500 }, [360, 640]],
])('a picture that is %s is seen whole', (_, picture, [width, height]) => {
  expect(fitted(picture, frame)).toEqual({ width, height });
});

test('what lay under the fingers stays there while they spread and wander', () => {
  const before = { x: 60, y: -100 };
  const after = { x: 20, y: 40 };
  const place = enlarged(at(1.5, 30, -10), 3, before, after);
  const under = { x: (before.x - 30) / 1.5, y: (before.y + 10) / 1.5 };
  expect(place.x + place.scale * under.x).toBeCloseTo(after.x);
  expect(place.y + place.scale * under.y).toBeCloseTo(after.y);
});

const framed = { picture: { width: 360, height: 240 }, frame };

test.each([
  ['stays where its edges are outside', at(2, 100, 0), at(2, 100, 0)],
  ['goes back to the edge that it has passed', at(2, 300, 90), at(2, 180, 0)],
  ['grows back when it is pinched a little', at(0.9, 10, 10), at(1, 0, 0)],
  ['is no larger than it can be looked at', at(9), at(4)],
])('a picture that is let go %s', (_, place, resting) => {
  expect(atRest(place, framed)).toEqual(resting);
  expect(isSmall(place)).toBe(false);
});

test('a picture that is dragged beyond its edge follows more slowly', () => {
  expect(soft(at(2, 240, -30), framed)).toEqual(at(2, 200, -10));
});

test('a double tap enlarges at its place, the next one fits', () => {
  const place = tappedTwice(FITTED, framed, { x: 50, y: 0 });
  expect(place.scale).toBeCloseTo(640 / 240);
  expect(place.x + place.scale * 50).toBeCloseTo(50);
  expect(tappedTwice(place, framed, { x: 0, y: 0 })).toEqual(FITTED);
});

test.each([
  [at(1), true, true],
  [at(2), false, false],
  [at(2, 180), true, false],
  [at(2, -180), false, true],
])('from %j a swipe turns back: %s, on: %s', (place, back, forward) => {
  expect(edges(place, framed)).toEqual({ back, forward });
});
