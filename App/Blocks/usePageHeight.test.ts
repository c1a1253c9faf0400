/*
 * Drives the hook for one page through two values of `loads` and a new mount, and compares the
 * heights it returns.
 */
import { act, renderHook } from '@testing-library/react-native';
import { usePageHeight } from './usePageHeight';

test('a page that comes again leaves the text below where it is until all of it is there', async () => {
  const open = (loads: number) =>
    renderHook((props: { loads: number }) => usePageHeight('<img>', 1, props.loads), {
      initialProps: { loads },
    });
  const { result, rerender, unmount } = await open(0);
  // Collects the heights of both calls of `hear`, four from each.
  const heights: number[] = [];
  const hear = async (...told: (number | 'loaded')[]) => {
    for (const one of told) {
      // Each event gets its own `act`, so that React has rendered before `result.current` is read
      // again.
      await act(() => {
        if (one === 'loaded') result.current.tellLoaded();
        else result.current.tellHeight(one);
      });
      heights.push(result.current.height);
    }
  };
  await hear(20, 300, 'loaded', 200);
  await rerender({ loads: 1 });
  await hear(20, 150, 'loaded', 30_000_000);
  expect(heights).toEqual([20, 300, 300, 200, 200, 200, 150, 10_000]);

  await unmount();
  expect((await open(0)).result.current.height).toBe(10_000);
});
