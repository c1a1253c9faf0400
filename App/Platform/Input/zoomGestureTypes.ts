import type { ReactNode } from 'react';

export type Point = { x: number; y: number };

/** Two fingers: the point between them, then and now, and how many times farther apart they are. */
export type PinchMovement = { from: Point; to: Point; scale: number };
/** One finger: its way, and its speed in points a second. */
export type PanMovement = { translation: Point; velocity: Point };

type Listener<Moved> = {
  start: () => void;
  move: (moved: Moved) => void;
  end: (moved: Moved) => void;
};

export type ZoomGestureListeners = {
  /** Whether a single finger drags. Swipes to these sides are left to the pages around all the same. */
  drag: { isEnabled: boolean; pageSwipes: { back: boolean; forward: boolean } };
  onPinch: Listener<PinchMovement>;
  onPan: Listener<PanMovement>;
  /** Comes when no second tap can follow any more. */
  onTap: () => void;
  onDoubleTap: (at: Point) => void;
};

export type ZoomGestureDetectorProps = ZoomGestureListeners & { children: ReactNode };

/** In milliseconds: a second tap that comes later is one of its own. */
export const DOUBLE_TAP_DELAY = 250;
/** In points: a finger that moves farther does not tap, but drags. */
export const TAP_SLOP = 10;
export const DRAG_SLOP = TAP_SLOP / 2;
