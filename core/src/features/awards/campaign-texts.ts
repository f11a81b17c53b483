import type { CampaignType } from './types';

const GLAD = "We're so glad to have you as a resident!";

export const titleMapCore: Record<CampaignType, { title: string; subCopy: string }> = {
  EARLY_LEASE_RENEWAL: { title: 'View your lease renewal offer', subCopy: 'We hope you renew your lease!' },
  NEW_LEASE: { title: 'View your new lease offer', subCopy: "We can't wait to have you as a resident!" },
  RESIDENT_BIRTHDAY: { title: 'View your birthday offer', subCopy: 'We hope you enjoy your birthday!' },
  RECURRENT_AWARDING: { title: 'View your recurring award offer', subCopy: GLAD },
  RESIDENT_MOVE_IN_GIFT: { title: 'View your move-in gift offer', subCopy: 'Welcome home!' },
  UNSUPPORTED_CAMPAIGN: { title: 'View your reward', subCopy: GLAD },
  REFERRAL: { title: 'View your referral offer', subCopy: 'Thank you for your referral!' },
  AUTOPAYMENT_PERFORMED: { title: 'View your auto pay offer', subCopy: 'Thank you for your auto payment!' },
};

export const ALL_CAMPAIGN_TYPES = Object.keys(titleMapCore) as CampaignType[];

export const iconMapCore = {
  EARLY_LEASE_RENEWAL: 'signature-regular',
  NEW_LEASE: 'house-simple-regular',
  RESIDENT_BIRTHDAY: 'cake-regular',
  RECURRENT_AWARDING: 'house-simple-regular',
  RESIDENT_MOVE_IN_GIFT: 'house-simple-regular',
  UNSUPPORTED_CAMPAIGN: 'gift-box-regular',
  REFERRAL: 'group-regular',
  AUTOPAYMENT_PERFORMED: 'credit-card-regular',
} as const satisfies Record<CampaignType, string>;

export const pastOfferIconMap = iconMapCore;

export const pastOfferTitleMap: Record<CampaignType, string> = {
  EARLY_LEASE_RENEWAL: 'Lease Renewal Offer',
  NEW_LEASE: 'New Lease Offer',
  RESIDENT_BIRTHDAY: 'Birthday Offer',
  RECURRENT_AWARDING: 'Recurring Award Offer',
  RESIDENT_MOVE_IN_GIFT: 'Move-In Gift Offer',
  UNSUPPORTED_CAMPAIGN: 'Unsupported Campaign',
  REFERRAL: 'Referral Offer',
  AUTOPAYMENT_PERFORMED: 'AutoPay Offer',
};

const MOVE_IN = {
  title: 'Hearthwell',
  description: 'Choose your move-in gift and make your new place feel like home.',
};

export const campaignInfoMap: Record<CampaignType, { title: string; description: string } | null> = {
  EARLY_LEASE_RENEWAL: {
    title: 'Renew your lease and get rewarded',
    description: 'Renew your lease and receive a personalized offer bonus.',
  },
  NEW_LEASE: MOVE_IN,
  RESIDENT_BIRTHDAY: {
    title: 'Happy Birthday Bonus!',
    description: 'Celebrate your special day with bonus points just for you.',
  },
  RESIDENT_MOVE_IN_GIFT: MOVE_IN,
  REFERRAL: { title: 'Refer a Friend', description: 'Invite friends to join and both of you get rewarded!' },
  RECURRENT_AWARDING: { title: 'Monthly Rewards', description: 'Earn bonus points every month automatically.' },
  AUTOPAYMENT_PERFORMED: {
    title: 'Autopay Rewards',
    description: 'Set up autopay and earn bonus points every month automatically.',
  },
  UNSUPPORTED_CAMPAIGN: null,
};
