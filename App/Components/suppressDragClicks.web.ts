/** In pixels. A longer mouse movement is a drag, not a click. */
const MIN_DRAG = 30;

type ScreenPosition = Pick<MouseEvent, 'screenX' | 'screenY'>;

const noPress: ScreenPosition = { screenX: Infinity, screenY: Infinity };
let press = noPress;

const savePressPosition = ({ button, screenX, screenY }: MouseEvent) => {
  if (button === 0) press = { screenX, screenY };
};

const blockClickAfterDrag = (click: MouseEvent) => {
  // Allow clicks without a mouse press, for example from the keyboard, and on switches, which the user can drag.
  if (click.detail === 0 || click.target instanceof HTMLInputElement) return;
  const distance = Math.hypot(click.screenX - press.screenX, click.screenY - press.screenY);
  if (distance > MIN_DRAG) click.stopPropagation();
};

addEventListener('mousedown', savePressPosition, true);
addEventListener('click', blockClickAfterDrag, true);

/** Prevents the click that browsers trigger at the end of a mouse drag. Call this when the drag ends. */
export function suppressNextClick() {
  press = noPress;
}
