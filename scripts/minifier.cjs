const minify = require('metro-minify-terser');

const letters = 'tnosuclfpbhyvwxjkqzTSCEIAOPRNLDMBFGHUVWXYZKJQ_$';

/** Left alone, each module names its variables by its own letters, and the whole packs worse. */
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
