const minify = require('metro-minify-terser');

const letters = 'tnosuclfpbhyvwxjkqzTSCEIAOPRNLDMBFGHUVWXYZKJQ_$';

/** Prefers the same short variable names in all modules, as repeated text compresses better. */
const variableNames = {
  get(index) {
    const rest = Math.floor(index / letters.length);
    return letters[index % letters.length] + (rest > 0 ? variableNames.get(rest - 1) : '');
  },
};

module.exports = ({ config, ...options }) =>
  minify({
    ...options,
    config: {
      ...config,
      mangle: { ...config.mangle, nth_identifier: variableNames },
      output: { ...config.output, ascii_only: false },
    },
  });
