import { Asset } from 'expo-asset';

/** A browser names its assets from the page's own address on; picture sources want the whole address. */
function addressOf(picture: number) {
  const { uri } = Asset.fromModule(picture);
  return globalThis.location ? new URL(uri, globalThis.location.href).href : uri;
}

export const dining = addressOf(require('./dining.svg'));
export const fitness = addressOf(require('./fitness.svg'));
