import { getUrlForDensity } from './bundledImages.web';

test.each([
  ['/assets/App/Images/logo.0f3a.png', 1, '/assets/App/Images/logo.0f3a.png'],
  ['/assets/App/Images/logo.0f3a.png', 2.625, '/assets/App/Images/logo.0f3a@3x.png'],
  ['/assets/App/Images/logo.0f3a.png', 4, '/assets/App/Images/logo.0f3a@3x.png'],
  [
    '/assets/?unstable_path=.%2FApp%2FImages/logo.png',
    2,
    '/assets/?unstable_path=.%2FApp%2FImages/logo@2x.png',
  ],
])('the browser loads %s at density %d from %s', (url, density, expected) => {
  expect(getUrlForDensity(url, density)).toBe(expected);
});
