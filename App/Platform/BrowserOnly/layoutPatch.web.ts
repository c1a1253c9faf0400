import { UIManager } from 'react-native';

// Covered screens have size 0. Ignore their resize events, otherwise their lists would lose the row positions.
const isVisible = ({ target }: ResizeObserverEntry) => target.getClientRects().length > 0;

globalThis.ResizeObserver = class extends ResizeObserver {
  constructor(callback: ResizeObserverCallback) {
    super((changes, observer) => {
      const visibleChanges = changes.filter(isVisible);
      if (visibleChanges.length > 0) callback(visibleChanges, observer);
    });
  }
};

type MeasureCallback = (
  ...sizes: [x: number, y: number, width: number, height: number, ...page: number[]]
) => void;
// On the web, a view ref is its DOM element.
const uiManager = UIManager as unknown as {
  measure: (view: HTMLElement, callback: MeasureCallback) => void;
};
const measureWithDelay = uiManager.measure;

// Measures the view at once: if rows were added before the measurement, the browser would need another layout.
uiManager.measure = (view, callback) => {
  const { parentElement: parent, offsetWidth, offsetHeight } = view;
  if (!parent || view.offsetParent !== parent) return measureWithDelay(view, callback);
  const x = view.offsetLeft + parent.clientLeft - parent.scrollLeft;
  const y = view.offsetTop + parent.clientTop - parent.scrollTop;
  const { left, top } = view.getBoundingClientRect();
  setTimeout(() => {
    if (view.isConnected) callback(x, y, offsetWidth, offsetHeight, left, top);
  });
};
