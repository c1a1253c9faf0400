/** In pixels: a mouse that has gone farther since its press was drawn over the page, as a finger is. */
const FAR = 30;

type Place = Pick<MouseEvent, 'screenX' | 'screenY'>;

const nowhere: Place = { screenX: Infinity, screenY: Infinity };
let press = nowhere;

const remember = ({ button, screenX, screenY }: MouseEvent) => {
  if (button === 0) press = { screenX, screenY };
};

const judge = (click: MouseEvent) => {
  // Those of keys and scripts have no press. Switches are slid, and the browser has turned them by now.
  if (click.detail === 0 || click.target instanceof HTMLInputElement) return;
  const way = Math.hypot(click.screenX - press.screenX, click.screenY - press.screenY);
  if (way > FAR) click.stopPropagation();
};

addEventListener('mousedown', remember, true);
addEventListener('click', judge, true);

/** Where a mouse lets go of what it has drawn, however near, there is something that would open. */
export function swallowClick() {
  press = nowhere;
}
