const { getCallSites } = require('node:util');

/** What Jest's preset asks of `stacktrace-js`, which loses the round brackets of a folder such as "vornix (1)". */
exports.getSync = () => getCallSites(200).map(({ scriptName }) => ({ fileName: scriptName }));
