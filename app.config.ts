import type { ExpoConfig } from 'expo/config';

const config: ExpoConfig = {
  name: 'ZelkMobile',
  slug: 'zelk-mobile',
  scheme: 'zelkrewards',
  version: '4.143.0',
  runtimeVersion: '4.143.0',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  platforms: ['ios', 'android', 'web'],
  ios: { bundleIdentifier: 'com.zelk.mobile', supportsTablet: false },
  android: { package: 'com.zelk.mobile' },
  web: { bundler: 'metro', output: 'single' },
  experiments: { reactCompiler: true, chunking: { mode: 'granular' } },
};

export default config;
