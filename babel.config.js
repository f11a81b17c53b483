module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    // Jest has no bundler that loads a screen's file when it is opened.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
