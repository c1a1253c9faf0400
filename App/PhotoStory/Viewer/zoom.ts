/** How a picture lies in its frame: how many times enlarged, and how far from the middle. */
export type Place = Point & { scale: number };
export type Point = { x: number; y: number };
export type Size = { width: number; height: number };
/** A picture as large as it fits, and what it stands in. */
export type Framed = { picture: Size; frame: Size };

export const FITTED: Place = { x: 0, y: 0, scale: 1 };

/** Pinched smaller than this, it is to go. */
const SMALL = 0.75;

/** The whole picture, as large as the frame allows. One of unknown size fills it. */
export function fitted({ width = 0, height = 0 }: Partial<Size>, frame: Size): Size {
  if (!(width > 0 && height > 0)) return frame;
  const scale = Math.min(frame.width / width, frame.height / height);
  return { width: width * scale, height: height * scale };
}

/** Enlarged by fingers: the point of the picture that lay under the first lies under the second. */
export const enlarged = (from: Place, scale: number, before: Point, after = before): Place => ({
  scale,
  x: after.x - ((before.x - from.x) * scale) / from.scale,
  y: after.y - ((before.y - from.y) * scale) / from.scale,
});

export const moved = (place: Place, by: Point, times = 1): Place => ({
  ...place,
  x: place.x + by.x * times,
  y: place.y + by.y * times,
});

export const isSmall = ({ scale }: Place) => scale < SMALL;

/** Where a picture that is let go comes to rest: not too large, and its edges not inside the frame. */
export function atRest(place: Place, framed: Framed, at: Point = FITTED): Place {
  const scale = between(1, place.scale, largest(framed));
  const { x, y } = enlarged(place, scale, at);
  const room = roomOf(framed, scale);
  return { scale, x: between(-room.x, x, room.x), y: between(-room.y, y, room.y) };
}

/** Beyond its edges a picture follows the finger with a delay. */
export function soft(place: Place, framed: Framed): Place {
  const room = roomOf(framed, place.scale);
  const soften = (way: number, most: number) => {
    const inside = between(-most, way, most);
    return inside + (way - inside) / 3;
  };
  return { ...place, x: soften(place.x, room.x), y: soften(place.y, room.y) };
}

/** A double tap enlarges the picture until it fills the frame, at least to twice its size. */
export const tappedTwice = (place: Place, framed: Framed, at: Point): Place =>
  place.scale > 1 ? FITTED : atRest(enlarged(place, filling(framed), at), framed, at);

/** At which sides the picture ends: there, a swipe turns the page. */
export function edges({ x, scale }: Place, framed: Framed) {
  const room = roomOf(framed, scale).x;
  return { back: x > room - 1, forward: x < 1 - room };
}

function filling({ picture, frame }: Framed): number {
  return between(2, Math.max(frame.width / picture.width, frame.height / picture.height), 8);
}

function largest(framed: Framed): number {
  return Math.max(4, filling(framed));
}

/** How far the middle of the picture can be from the middle of the frame. */
function roomOf({ picture, frame }: Framed, scale: number): Point {
  const half = (side: keyof Size) => Math.max(0, (picture[side] * scale - frame[side]) / 2);
  return { x: half('width'), y: half('height') };
}

function between(least: number, value: number, most: number): number {
  return Math.min(Math.max(least, value), most);
}
