/** Motion runs as plain script in a browser; the copies of it that a phone's second thread reads stay out. */
const browserMotion = () => ({ plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] });

module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  return {
    // The last one works first.
    presets: [
      ...(isBrowser ? [browserMotion] : []),
      ['babel-preset-expo', { web: { worklets: false, reanimated: false } }],
    ],
    // Jest has no bundler that loads a screen's file when it is opened.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
