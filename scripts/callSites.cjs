const { getCallSites } = require('node:util');

/**
 * Replaces `stacktrace-js` in Jest's preset, which fails if the folder name has parentheses, such as "vornix
 * (1)".
 */
exports.getSync = () => getCallSites(200).map(({ scriptName }) => ({ fileName: scriptName }));
