const minify = require('metro-minify-terser');

const letters = 'tnosuclfpbhyvwxjkqzTSCEIAOPRNLDMBFGHUVWXYZKJQ_$';

/** Short variable names, in the same order for all modules. Repeated names compress better. */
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
