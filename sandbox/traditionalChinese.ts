/**
 * Provides one shared text converter, which is loaded on first use and remembers the runs of text
 * it has converted.
 */
type Convert = (text: string) => string;

let loaded: Promise<Convert> | undefined;

/** Loads the converter from simplified to Taiwan's traditional Chinese on first use. */
export const loadTraditionalConverter = () => {
  // The promise is stored, not its result, so callers that arrive during loading share one load.
  loaded ??= createTraditionalConverter();
  return loaded;
};

async function createTraditionalConverter(): Promise<Convert> {
  const { Converter } = await import('opencc-js/cn2t');
  const convert = Converter({ from: 'cn', to: 'twp' });
  const cache = new Map<string, string>();
  // The pattern skips printable ASCII, so tags, URLs and English text pass through unchanged and
  // only the runs between them are converted.
  return (text) =>
    text.replace(/[^ -~]+/g, (run) => {
      const converted = cache.get(run) ?? convert(run);
      cache.set(run, converted);
      return converted;
    });
}
