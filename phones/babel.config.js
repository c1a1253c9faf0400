// Modules load when they are first used, as in the bundles.
module.exports = { presets: [['babel-preset-expo', { lazyImports: () => true }]] };
