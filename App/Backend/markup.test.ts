import { tokenizeMarkup } from './markup';

test.each(['<a', 'a'])('a long tag that only contains "%s" is parsed quickly', (piece) => {
  const long = piece.repeat(60_000);
  // Measure CPU time, as the machine may be busy.
  const startedAt = process.cpuUsage();
  tokenizeMarkup(`<${long}`);
  tokenizeMarkup(`<a ${long}>`);
  // A slow regex would need minutes for this text on a phone.
  expect(process.cpuUsage(startedAt).user / 1000).toBeLessThan(8000);
});
