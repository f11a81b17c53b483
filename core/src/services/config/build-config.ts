/** A build that names no service runs against the local one, which keeps a vault of its own. */
const localVault = process.env.EXPO_PUBLIC_PRODUCTION_API_HOST ? undefined : 'local';

/**
 * What a build is told. Each setting is written out in full: the bundler puts the value in its place
 * only where it sees the whole name.
 */
export const Config = {
  E2E_TEST: process.env.EXPO_PUBLIC_E2E_TEST,

  UNLEASH_PRODUCTION_TOKEN_PUBLIC: process.env.EXPO_PUBLIC_UNLEASH_PRODUCTION_TOKEN,
  UNLEASH_STAGING_TOKEN_PUBLIC: process.env.EXPO_PUBLIC_UNLEASH_STAGING_TOKEN,

  SOULCYCLE_SSO_HOST_STAGING_PUBLIC: process.env.EXPO_PUBLIC_SOULCYCLE_SSO_HOST_STAGING,

  PROD_VGS_3P_CARDS_VAULT: process.env.EXPO_PUBLIC_PROD_VGS_3P_CARDS_VAULT || localVault,
  STAGING_VGS_3P_CARDS_VAULT: process.env.EXPO_PUBLIC_STAGING_VGS_3P_CARDS_VAULT || localVault,
  PROD_VGS_ZELK_CARD_VAULT: process.env.EXPO_PUBLIC_PROD_VGS_ZELK_CARD_VAULT || localVault,
  STAGING_VGS_ZELK_CARD_VAULT: process.env.EXPO_PUBLIC_STAGING_VGS_ZELK_CARD_VAULT || localVault,

  KNOT_CLIENT_ID_PROD_PUBLIC: process.env.EXPO_PUBLIC_KNOT_CLIENT_ID_PROD,
  KNOT_CLIENT_ID_STAGING_PUBLIC: process.env.EXPO_PUBLIC_KNOT_CLIENT_ID_STAGING,

  PROD_GETSTREAM_API_KEY: process.env.EXPO_PUBLIC_PROD_GETSTREAM_API_KEY,
  STAGING_GETSTREAM_API_KEY: process.env.EXPO_PUBLIC_STAGING_GETSTREAM_API_KEY,
};

export default Config;
