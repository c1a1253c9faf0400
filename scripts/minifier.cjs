const minify = require('metro-minify-terser');

const letters = 'tnosuclfpbhyvwxjkqzTSCEIAOPRNLDMBFGHUVWXYZKJQ_$';

/** Prefers the same short variable names in all modules, as repeated text compresses better. */
const names = {
  get(index) {
    const rest = Math.floor(index / letters.length);
    return letters[index % letters.length] + (rest > 0 ? names.get(rest - 1) : '');
  },
};

module.exports = ({ config, ...options }) =>
  minify({
    ...options,
    config: {
      ...config,
      mangle: { ...config.mangle, nth_identifier: names },
      output: { ...config.output, ascii_only: false },
    },
  });
