import { originOf } from '@core/services/config/origins';

/** Pages of the program's own site stand in for whatever a build names no address for. */
const site = originOf('web');

/** Addresses outside the program's web site. Each is a setting of the build. */
export const outward = {
  appStore: process.env.EXPO_PUBLIC_APP_STORE_URL || `${site}/l/appstore`,
  playStore: process.env.EXPO_PUBLIC_PLAY_STORE_URL || `${site}/l/appstore`,
  legalDocuments: process.env.EXPO_PUBLIC_LEGAL_DOCUMENTS_HOST || site,
  newsroom: process.env.EXPO_PUBLIC_NEWSROOM_URL || `${site}/newsroom`,
  partnerProperties: process.env.EXPO_PUBLIC_PARTNER_PROPERTIES_URL || `${site}/partner-properties`,
  helpCenter: process.env.EXPO_PUBLIC_HELP_CENTER_URL || `${site}/help`,
  supportPhone: process.env.EXPO_PUBLIC_SUPPORT_PHONE || '(212) 555-0100',

  facebook: process.env.EXPO_PUBLIC_FACEBOOK_URL || `${site}/social/facebook`,
  instagram: process.env.EXPO_PUBLIC_INSTAGRAM_URL || `${site}/social/instagram`,
  linkedIn: process.env.EXPO_PUBLIC_LINKEDIN_URL || `${site}/social/linkedin`,
  twitter: process.env.EXPO_PUBLIC_TWITTER_URL || `${site}/social/twitter`,
  youTube: process.env.EXPO_PUBLIC_YOUTUBE_URL || `${site}/social/youtube`,

  /** The card's papers at the bank and the issuer. */
  bankDocuments: process.env.EXPO_PUBLIC_CARD_BANK_DOCUMENTS_URL || `${site}/partners/duder-overa`,
  ratesAndFees: process.env.EXPO_PUBLIC_CARD_RATES_URL || `${site}/partners/cardless/rates-and-fees.pdf`,
  knotPrivacyPolicy: process.env.EXPO_PUBLIC_KNOT_PRIVACY_URL || `${site}/partners/knot/privacy`,
  equinoxCredits: process.env.EXPO_PUBLIC_EQUINOX_VIEW_CREDITS_URL || `${site}/partners/equinox/credits`,
  partnerPharmacy: process.env.EXPO_PUBLIC_PARTNER_PHARMACY_URL || `${site}/partners/walgreens`,
  flexApp: process.env.EXPO_PUBLIC_FLEX_APP_URL || `${site}/partners/flex`,
  livbleDocuments: process.env.EXPO_PUBLIC_LIVBLE_DOCUMENTS_URL || `${site}/partners/livble`,
};
