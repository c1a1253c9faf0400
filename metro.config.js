const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser build inlines `app.config.ts` in a module. Without this, Metro would reuse that module from the cache
// after the settings have changed.
config.cacheVersion = JSON.stringify(getConfig(__dirname, { isPublicConfig: true }).exp);

// A screen's module runs when the screen is first shown, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

config.transformer.minifierPath = require.resolve('./scripts/minifier.cjs');

module.exports = config;
