// In browsers what lies under another screen loses its size. Lists would forget where their rows are and
// draw more of them, just when the screen above has to open: nobody is told before it is seen again.
const isShown = ({ target }: ResizeObserverEntry) => target.getClientRects().length > 0;

globalThis.ResizeObserver = class extends ResizeObserver {
  constructor(tell: ResizeObserverCallback) {
    super((changes, observer) => {
      const shown = changes.filter(isShown);
      if (shown.length > 0) tell(shown, observer);
    });
  }
};
