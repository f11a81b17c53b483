const { existsSync, readFileSync } = require('node:fs');

/** Motion runs as plain script in a browser; the copies of it that a phone's second thread reads stay out. */
const browserMotion = () => ({ plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] });
const expo = ['babel-preset-expo', { web: { worklets: false, reanimated: false } }];

/** What that plugin changes: functions marked as worklets, and calls whose callbacks are. */
const WORKLETS = new RegExp(
  [
    /^\s*["']worklet["']/,
    /\b(?:use(?:Animated|Derived|Frame)\w+|createAnimatedPropAdapter|with(?:Timing|Spring|Decay|Repeat))\s*[(<]/,
    /\b(?:(?:runOn|scheduleOn)\w+|use[A-Z]\w*Gesture)\s*[(<]/,
    /\bGesture\s*\.\s*[A-Z]/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'm',
);
/** Expo's transformer would load all of react-native-web for the one export that these use. */
const PACKAGES = /[\\/]node_modules[\\/](?:expo-asset|expo-image)[\\/]/;
// Metro also has files that exist only in memory.
const needsBabel = (file) => PACKAGES.test(file) || (existsSync(file) && WORKLETS.test(readFileSync(file, 'utf8')));

module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  return {
    // Expo's native transformer takes a file only where this comes to its preset without options: not on phones.
    presets: [isBrowser ? 'babel-preset-expo' : expo],
    overrides: isBrowser ? [{ test: needsBabel, presets: [browserMotion, expo] }] : [],
    // Jest has no bundler that loads a screen's file when it is opened.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
