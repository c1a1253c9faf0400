import { UIManager } from 'react-native';

// Used to skip resize events of hidden elements. In browsers, a covered screen has size 0: its lists would lose
// their row positions and render more rows, just while the next screen opens.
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

// Reads all sizes at once, while the layout is up to date, and reports them later. React Native for Web measures
// views one by one in later tasks: if rows are added in between, each measurement forces a new layout.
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
