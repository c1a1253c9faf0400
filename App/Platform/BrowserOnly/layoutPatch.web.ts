import { UIManager } from 'react-native';

// What lies under another screen has no size in browsers. Lists would forget where their rows are and draw
// more of them, just when the screen above has to open: nobody is told before it is seen again.
const isShown = ({ target }: ResizeObserverEntry) => target.getClientRects().length > 0;

globalThis.ResizeObserver = class extends ResizeObserver {
  constructor(tell: ResizeObserverCallback) {
    super((changes, observer) => {
      const shown = changes.filter(isShown);
      if (shown.length > 0) tell(shown, observer);
    });
  }
};

type Tell = (
  ...sizes: [x: number, y: number, width: number, height: number, ...page: number[]]
) => void;
// Here a view is its element.
const framework = UIManager as unknown as { measure: (view: HTMLElement, tell: Tell) => void };
const measureLater = framework.measure;

// The framework asks for the sizes of views when the browser has just laid them out, and looks later, at one
// after the other. Rows that come in between would have the browser lay out everything anew for each look.
framework.measure = (view, tell) => {
  const { parentElement: parent, offsetWidth, offsetHeight } = view;
  if (!parent || view.offsetParent !== parent) return measureLater(view, tell);
  const x = view.offsetLeft + parent.clientLeft - parent.scrollLeft;
  const y = view.offsetTop + parent.clientTop - parent.scrollTop;
  const { left, top } = view.getBoundingClientRect();
  setTimeout(() => {
    if (view.isConnected) tell(x, y, offsetWidth, offsetHeight, left, top);
  });
};
