/**
 * Runs in the page before the app: its clock and all that goes by it take so many times longer, which makes all
 * else as many times faster beside them. So journeys meet a machine that nobody has yet.
 */
export function slowTime(times: number) {
  const { setTimeout, setInterval, requestAnimationFrame } = window;
  const begin = Date.now();
  const clock = performance.now.bind(performance);
  const RealDate = Date;

  const now = () => begin + Math.floor((RealDate.now() - begin) / times);
  window.Date = new Proxy(Date, {
    construct: (target, args, as) => Reflect.construct(target, args.length ? args : [now()], as),
    apply: () => new RealDate(now()).toString(),
    get: (target, name, as) => (name === 'now' ? now : Reflect.get(target, name, as)),
  });
  performance.now = () => clock() / times;
  const stamp = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')?.get;
  Object.defineProperty(Event.prototype, 'timeStamp', {
    get(this: Event) {
      return stamp?.call(this) / times;
    },
  });

  Object.assign(window, {
    setTimeout: (run: TimerHandler, delay = 0, ...args: unknown[]) =>
      setTimeout(run, delay * times, ...args),
    setInterval: (run: TimerHandler, delay = 0, ...args: unknown[]) =>
      setInterval(run, delay * times, ...args),
  });

  // As many frames as ever: whoever drives the page tells by two of them whether something still moves.
  window.requestAnimationFrame = (draw) => requestAnimationFrame((time) => draw(time / times));
}
