/**
 * Checks the dimensions that `Metrics` computes for several screens. `Metrics` reads the window,
 * system and safe area once on import, so the helper sets the mocks first and then loads a fresh
 * copy in an isolated module registry.
 */
function getMetrics(
  width: number,
  height: number,
  os: 'android' | 'ios',
  safeArea = { top: 0, bottom: 0 },
) {
  jest.doMock('@/Platform/Display/windowSize', () => ({ windowSize: { width, height } }));
  jest.doMock('@/Platform/os', () => ({ os }));
  jest.doMock('@/Platform/Display/safeArea', () => ({ safeArea }));
  let metrics: unknown;
  jest.isolateModules(() => {
    metrics = jest.requireActual('./Metrics').Metrics;
  });
  return metrics;
}

test('the shorter side of the window is the screen width', () => {
  const small = {
    screenWidth: 360,
    screenHeight: 640,
    ratioHeight16To9: 202,
    bottomSafeAreaPadding: 0,
    navBarHeight: 54,
    listItem: {
      containerWidth: 336,
      contentHeight: 189,
      smallImageHeight: 89,
      titleLineHeight: 22,
      titleFontSize: 17,
    },
  };
  expect(getMetrics(360, 640, 'android')).toMatchObject(small);
  expect(getMetrics(640, 360, 'android')).toMatchObject(small);

  // At width 375, the small image height is 92, and 92 / 4 / 23 gives the ratio 1. The top padding
  // is 44 - 20 = 24.
  expect(getMetrics(375, 812, 'ios', { top: 44, bottom: 34 })).toMatchObject({
    ratioHeight16To9: 210,
    bottomSafeAreaPadding: 34,
    topSafeAreaPadding: 24,
    listItem: { contentHeight: 197, titleRatio: 1, titleLineHeight: 23, titleFontSize: 18 },
  });
  // Fractions are cut off, not rounded: 9 * 387.43 / 16 is about 217.9 and becomes 217.
  expect(getMetrics(411.43, 683.43, 'android')).toMatchObject({
    screenWidth: 411.43,
    ratioHeight16To9: 231,
    listItem: { contentHeight: 217, smallImageHeight: 101, titleFontSize: 19 },
  });
});
