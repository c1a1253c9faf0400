/** In the bundles, what the app imports late is there as well. */
const lateImports = ({ template }) => ({
  visitor: {
    Import({ parentPath: call }) {
      const module = template.expression.ast`require(${call.node.arguments[0]})`;
      call.replaceWith(template.expression.ast`Promise.resolve().then(() => ${module})`);
    },
  },
});

// Modules load when they are first used, as in the bundles.
module.exports = {
  presets: [['babel-preset-expo', { lazyImports: () => true }]],
  plugins: [lateImports],
};
