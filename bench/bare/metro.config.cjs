const config = require('../../metro.config.js');

const FRAME = /core[\\/](navigation[\\/]\w+|home[\\/]HomeBottomTab)\.tsx?$/;
const ROUTES = /Routes\.ts$/;

const isScreen = (from, name) =>
  ROUTES.test(from) && /^\.\.\/(?!home\/HomeBottomTab|ui\/routes\/)/.test(name);
const isChat = (name) => /^\.\.\/chat\/(.*\/)?[A-Z]\w+$/.test(name);

const resolve = config.resolver.resolveRequest;

// The app without its features: the home alone, every other route empty, and no chat.
config.resolver.resolveRequest = (context, name, platform) => {
  const from = context.originModulePath;
  return FRAME.test(from) && (isScreen(from, name) || isChat(name))
    ? { type: 'sourceFile', filePath: require.resolve('./empty.cjs') }
    : resolve(context, name, platform);
};

module.exports = config;
