type Convert = (text: string) => string;

let loaded: Promise<Convert> | undefined;

/** Gives what turns the simplified script into that of Taiwan. Its tables load when first needed. */
export const traditional = () => {
  loaded ??= load();
  return loaded;
};

async function load(): Promise<Convert> {
  const { Converter } = await import('opencc-js/cn2t');
  const convert = Converter({ from: 'cn', to: 'twp' });
  const known = new Map<string, string>();
  return (text) =>
    text.replace(/[^ -~]+/g, (run) => {
      const converted = known.get(run) ?? convert(run);
      known.set(run, converted);
      return converted;
    });
}
