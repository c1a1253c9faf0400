/*
 * Covers scheme-less URLs at the start of a fragment and after either kind of quote.
 */
import { generateHtml } from './generateHtml';

test('wraps a fragment in a page and upgrades its URLs to https', () => {
  const page = generateHtml(
    `//a.example/x<img src="//b.example/y"><img src='//c.example/z'><a href="http://d.example">http://e.example</a>`,
  );
  expect(page).toContain(
    `<body>https://a.example/x<img src="https://b.example/y"><img src='https://c.example/z'><a href="https://d.example">https://e.example</a></body>`,
  );
  // In insecure mode the added scheme is http, and an existing http URL stays unchanged.
  expect(generateHtml('"//a" http://b', true)).toContain('<body>"http://a" http://b</body>');
});
