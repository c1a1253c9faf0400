/** Runs in the browser. Slows down its clock, timers and timestamps, so the machine seems faster to the app. */
export function slowDownClock(factor: number) {
  const { setTimeout, setInterval, requestAnimationFrame } = window;
  const start = Date.now();
  const getTimestamp = performance.now.bind(performance);
  const RealDate = Date;

  const now = () => start + Math.floor((RealDate.now() - start) / factor);
  window.Date = new Proxy(Date, {
    construct: (target, args, newTarget) =>
      Reflect.construct(target, args.length ? args : [now()], newTarget),
    apply: () => new RealDate(now()).toString(),
    get: (target, name, receiver) => (name === 'now' ? now : Reflect.get(target, name, receiver)),
  });
  performance.now = () => getTimestamp() / factor;
  const timeStamp = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')?.get;
  Object.defineProperty(Event.prototype, 'timeStamp', {
    get(this: Event) {
      return timeStamp?.call(this) / factor;
    },
  });

  Object.assign(window, {
    setTimeout: (handler: TimerHandler, delay = 0, ...args: unknown[]) =>
      setTimeout(handler, delay * factor, ...args),
    setInterval: (handler: TimerHandler, delay = 0, ...args: unknown[]) =>
      setInterval(handler, delay * factor, ...args),
  });

  // Slow down the timestamps, but not the frame rate: Playwright compares two frames to see if an element moves.
  window.requestAnimationFrame = (callback) =>
    requestAnimationFrame((time) => callback(time / factor));
}
