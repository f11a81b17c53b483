/** Jest has no bundler that numbers the pictures; each one is itself. */
export const registerAsset = (asset: unknown) => asset;
export const getAssetByID = (asset: unknown) => asset;
