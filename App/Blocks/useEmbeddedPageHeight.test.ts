/*
 * Feeds heights and load events to the hook and checks the height after each one, through a first
 * load, a reload and a new mount.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useEmbeddedPageHeight } from './useEmbeddedPageHeight';

test('a page that reloads does not shrink before it has loaded completely', async () => {
  const open = (loads: number) =>
    renderHook((props: { loads: number }) => useEmbeddedPageHeight('<img>', 0, props.loads), {
      initialProps: { loads },
    });
  const { result, rerender, unmount } = await open(0);
  const report = async (...events: (number | 'loaded')[]) => {
    const heights: number[] = [];
    for (const one of events) {
      await act(() => {
        if (one === 'loaded') result.current.markAsLoaded();
        else result.current.updateHeight(one);
      });
      heights.push(result.current.height);
    }
    return heights;
  };
  expect(await report(20, 300, 'loaded', 200)).toEqual([20, 300, 300, 200]);
  await rerender({ loads: 1 });
  // 20 and 150 stay below the stored 200 until "loaded" applies the last report, 150. The huge
  // height is capped.
  expect(await report(20, 150, 'loaded', 30_000_000)).toEqual([200, 200, 150, 10_000]);

  await unmount();
  // The stored height outlives the component, so the new mount doesn't start at 0.
  expect((await open(0)).result.current.height).toBe(10_000);
});
