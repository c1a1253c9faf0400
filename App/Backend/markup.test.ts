import { readMarkup } from './markup';

test.each(['<a', 'a'])('a tag of nothing but "%s" keeps nobody waiting', (piece) => {
  const long = piece.repeat(60_000);
  const begun = performance.now();
  readMarkup(`<${long}`);
  readMarkup(`<a ${long}>`);
  // A phone would take minutes.
  expect(performance.now() - begun).toBeLessThan(8000);
});
