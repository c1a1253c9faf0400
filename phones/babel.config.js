/** Jest can't run `import()`. The phones' bundles contain all modules, so `require` is equivalent. */
const dynamicImports = ({ template }) => ({
  visitor: {
    Import({ parentPath: call }) {
      const module = template.expression.ast`require(${call.node.arguments[0]})`;
      call.replaceWith(template.expression.ast`Promise.resolve().then(() => ${module})`);
    },
  },
});

// As in the bundles, modules are evaluated on first use.
module.exports = {
  presets: [['babel-preset-expo', { lazyImports: () => true }]],
  plugins: [dynamicImports],
};
