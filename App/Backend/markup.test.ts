import { tokenizeMarkup } from './markup';

test.each(['<a', 'a'])('a tag of nothing but "%s" keeps nobody waiting', (piece) => {
  const long = piece.repeat(60_000);
  // Its own time: the machine may be busy.
  const begun = process.cpuUsage();
  tokenizeMarkup(`<${long}`);
  tokenizeMarkup(`<a ${long}>`);
  // A phone would take minutes.
  expect(process.cpuUsage(begun).user / 1000).toBeLessThan(8000);
});
