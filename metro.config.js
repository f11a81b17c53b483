const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// What the tools write is no source.
const built = path.join(__dirname, 'build', path.sep).replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [config.resolver.blockList ?? []].flat().concat(new RegExp(`^${built}`));

module.exports = config;
