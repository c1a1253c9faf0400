/**
 * Runs in the page before the app: its clocks, timers and frames take so many times longer, which makes all
 * else as many times faster beside them. So journeys meet a machine that nobody has yet.
 */
export function slowTime(times: number) {
  const { setTimeout, setInterval, requestAnimationFrame, cancelAnimationFrame } = window;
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

  // A frame's number stays the same while it waits for its turn.
  const waiting = new Map<number, number>();
  let last = 0;
  window.requestAnimationFrame = (draw) => {
    const id = ++last;
    const wait = (left: number) =>
      waiting.set(
        id,
        requestAnimationFrame((time) => {
          if (left > 1) return wait(left - 1);
          waiting.delete(id);
          draw(time / times);
        }),
      );
    wait(times);
    return id;
  };
  window.cancelAnimationFrame = (id = 0) => {
    cancelAnimationFrame(waiting.get(id ?? 0));
    waiting.delete(id ?? 0);
  };
}
