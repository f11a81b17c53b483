const { readFileSync } = require('node:fs');
const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const project = require('../../../metro.config');

const root = path.resolve(__dirname, '../../..');
const config = getDefaultConfig(__dirname);
// The libraries are the project's, cut to size as there.
config.watchFolders = ['node_modules', 'platform/crash-reporting', 'platform/map'].map((name) => path.join(root, name));
config.resolver.resolveRequest = project.resolver.resolveRequest;
config.resolver.nodeModulesPaths = [path.join(root, 'node_modules')];
config.transformer.minifierPath = project.transformer.minifierPath;
// It is built as the project is; the bundler's cache knows only the file here, which passes that on.
config.cacheVersion = readFileSync(path.join(root, 'babel.config.js'), 'utf8');

module.exports = config;
