const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Clears Metro's cache when the settings change. The browser build inlines `app.config.ts`, so a cached module would
// contain the old settings.
config.cacheVersion = JSON.stringify(getConfig(__dirname, { isPublicConfig: true }).exp);

// A screen's module runs when the screen is first shown, not when the app starts. Without `inlineRequires`, the app has
// no safe area on iPhones, because `App/Themes/Metrics.ts` would run before the insets are known.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

config.transformer.minifierPath = require.resolve('./scripts/minifier.cjs');

module.exports = config;
