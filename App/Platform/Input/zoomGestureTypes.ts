import type { ReactNode } from 'react';

export type Point = { x: number; y: number };

/**
 * A pinch with two fingers.
 * - `from`, `to`: the center between the fingers, at the start and now.
 * - `scale`: the current distance between the fingers, divided by their distance at the start.
 */
export type PinchMovement = { from: Point; to: Point; scale: number };
/** A drag with one finger: the distance from its start, and its velocity in points per second. */
export type PanMovement = { translation: Point; velocity: Point };

type Listener<Moved> = {
  start: () => void;
  move: (moved: Moved) => void;
  end: (moved: Moved) => void;
};

export type ZoomGestureListeners = {
  /**
   * Configures drags with one finger.
   * - `isEnabled`: whether a drag moves the image.
   * - `pageSwipes`: the horizontal swipes that turn the page instead.
   */
  drag: { isEnabled: boolean; pageSwipes: { back: boolean; forward: boolean } };
  onPinch: Listener<PinchMovement>;
  onPan: Listener<PanMovement>;
  /** Called after a single tap, once it can no longer become a double tap. */
  onTap: () => void;
  onDoubleTap: (at: Point) => void;
};

export type ZoomGestureDetectorProps = ZoomGestureListeners & { children: ReactNode };

/** In milliseconds. Two taps within this time are a double tap. */
export const DOUBLE_TAP_DELAY = 250;
/** In points. If a finger moves farther than this, the touch is not a tap. */
export const TAP_SLOP = 10;
export const DRAG_SLOP = TAP_SLOP / 2;
