const { getCallSites } = require('node:util');

/** Replaces `stacktrace-js` in Jest's preset. That package fails if the folder name has parentheses: "vornix (1)". */
exports.getSync = () => getCallSites(200).map(({ scriptName }) => ({ fileName: scriptName }));
