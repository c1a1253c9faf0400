/** Replaces `import()`, which Jest can't run, by `require`. */
const replaceDynamicImports = ({ template }) => ({
  visitor: {
    Import({ parentPath: call }) {
      const module = template.expression.ast`require(${call.node.arguments[0]})`;
      call.replaceWith(template.expression.ast`Promise.resolve().then(() => ${module})`);
    },
  },
});

// Evaluates modules on first use, as in the bundles for phones.
module.exports = {
  presets: [['babel-preset-expo', { lazyImports: () => true }]],
  plugins: [replaceDynamicImports],
};
