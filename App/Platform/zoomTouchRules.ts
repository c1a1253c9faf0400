import type { ReactNode } from 'react';

export type Point = { x: number; y: number };

/** Two fingers: the point between them, then and now, and how many times farther apart they are. */
export type Pinched = { from: Point; to: Point; scale: number };
/** One finger: its way, and its speed in points a second. */
export type Panned = { by: Point; speed: Point };

type Listener<Moved> = {
  start: () => void;
  move: (moved: Moved) => void;
  end: (moved: Moved) => void;
};

export type ZoomListeners = {
  /** Whether a single finger drags. Swipes to these sides are left to the pages around all the same. */
  drag: { isOn: boolean; leaves: { back: boolean; on: boolean } };
  onPinch: Listener<Pinched>;
  onPan: Listener<Panned>;
  /** Comes when no second tap can follow any more. */
  onTap: () => void;
  onDoubleTap: (at: Point) => void;
};

export type ZoomTouchesProps = ZoomListeners & { children: ReactNode };

/** In milliseconds: a second tap that comes later is one of its own. */
export const SECOND_TAP = 250;
/** In points: a finger that moves farther does not tap, but drags. */
export const REST = 10;
export const SLACK = REST / 2;
