/** 280 KB describe the names by which crash reports call things. Only the names are ever read. */
const withoutDescriptions = () => ({
  visitor: {
    VariableDeclarator: ({ node: { init } }) => {
      if (init?.type === 'ObjectExpression') init.properties = [];
    },
  },
});

const holdsDescriptions = (file = '') => /@sentry.conventions.dist.attributes/.test(file);

module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    overrides: [{ test: holdsDescriptions, plugins: [withoutDescriptions] }],
  };
};
