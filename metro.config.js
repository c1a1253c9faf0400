const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// A screen's module runs when the screen is first shown, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

module.exports = config;
