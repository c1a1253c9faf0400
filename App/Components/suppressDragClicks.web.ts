/** In pixels. If the mouse has moved farther since it was pressed, the user has dragged, not clicked. */
const MIN_DRAG = 30;

type ScreenPosition = Pick<MouseEvent, 'screenX' | 'screenY'>;

const noPress: ScreenPosition = { screenX: Infinity, screenY: Infinity };
let press = noPress;

const onMouseDown = ({ button, screenX, screenY }: MouseEvent) => {
  if (button === 0) press = { screenX, screenY };
};

const onClick = (click: MouseEvent) => {
  // Clicks from the keyboard or a script have no mouse press. Switches can be dragged, and the browser has
  // already toggled them.
  if (click.detail === 0 || click.target instanceof HTMLInputElement) return;
  const distance = Math.hypot(click.screenX - press.screenX, click.screenY - press.screenY);
  if (distance > MIN_DRAG) click.stopPropagation();
};

addEventListener('mousedown', onMouseDown, true);
addEventListener('click', onClick, true);

/** Call this at the end of a mouse drag. Otherwise it would click the element under the mouse. */
export function suppressNextClick() {
  press = noPress;
}
