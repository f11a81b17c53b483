import type { IconToken } from '@kit/icons/icon-token';
import type { LinkAccountVariant, LinkingStatusId } from './rules';
import type { MerchantRewardsArgs } from './types';

interface SheetContent {
  title: string;
  description: string;
}

export const LINK_ACCOUNT_SHEET_CONTENT: Record<LinkAccountVariant, SheetContent> = {
  'create-or-link-account': {
    title: 'Create or link account',
    description:
      'Enter an email to create a Rakuten account. If you already have a Rakuten account under this email, your existing account will be connected.',
  },
  'link-account': {
    title: 'Link your Rakuten account',
    description: 'Your Zelk account will be linked with the Rakuten account associated with the email listed below.',
  },
  'update-payment-method': {
    title: 'Set Payment Method to Zelk',
    description: "We'll update your Rakuten payment method to Zelk Points.",
  },
};

export const LINKING_STATUS_SHEET_CONTENT: Record<LinkingStatusId, SheetContent> = {
  linked: {
    title: 'Account linking successful',
    description: 'Your Zelk and Rakuten accounts are linked. Happy shopping.',
  },
  'linked-payment-set': {
    title: 'Account linking successful',
    description: 'Your payment method was updated to Zelk. Happy shopping!',
  },
  'linking-failed-rakuten': {
    title: 'Account linking failed',
    description: 'We ran into an error. Would you like us to reach out to Rakuten Member Services for you?',
  },
  'linking-failed-zelk': {
    title: 'Account linking failed',
    description: 'There was an issue linking your account, reach out to Zelk support for assistance.',
  },
};

export type CustomerSupportId = 'rakuten-support' | 'zelk-support';

export const CUSTOMER_SUPPORT_SHEET_CONTENT: Record<CustomerSupportId, SheetContent> = {
  'rakuten-support': {
    title: "We've reached out to Rakuten Member Services",
    description:
      "We've contacted Rakuten Member Services about the linking issue. Please keep an eye out for an email from the Rakuten team. We appreciate your patience!",
  },
  'zelk-support': {
    title: "We've reached out to Zelk customer support",
    description: "We've notified the Zelk support team to resolve the issue. We appreciate your patience!",
  },
};

export interface RewardsSection extends Pick<MerchantRewardsArgs, 'category' | 'limit' | 'offset' | 'orderBy'> {
  title: string;
}

const page = { limit: 8, offset: 0, orderBy: 'POPULARITY' } as const;

export const rewardsSections: RewardsSection[] = [
  { ...page, title: 'Top rewards', orderBy: 'REWARD' },
  { ...page, title: 'Popular stores' },
  { ...page, title: 'Fashion', category: 'fashion' },
  { ...page, title: 'For your home', category: 'home' },
  { ...page, title: 'Travel gear and trips', category: 'travel' },
];

export const CATEGORIES: { key: string; name: string; icon: IconToken }[] = [
  { key: 'fashion', name: 'Fashion', icon: 'coat-hanger-regular' },
  { key: 'home', name: 'Home', icon: 'house-line-regular' },
  { key: 'beauty', name: 'Beauty', icon: 'sparkle-regular' },
  { key: 'electronics', name: 'Electronics', icon: 'laptop-regular' },
  { key: 'travel', name: 'Travel', icon: 'suitcase-regular' },
  { key: 'pets', name: 'Pets', icon: 'paw-print-regular' },
  { key: 'kids', name: 'Kids', icon: 'baby-carriage-regular' },
  { key: 'wellness', name: 'Wellness', icon: 'heart-regular' },
];

export const BENEFITS: { icon: IconToken; title: string; text: string }[] = [
  { icon: 'link-simple-regular', title: 'Link your account', text: 'Use the same email at Zelk and Rakuten.' },
  { icon: 'shopping-bag-regular', title: 'Shop as usual', text: 'Start from a store on this page, then check out.' },
  { icon: 'coins-regular', title: 'Get your points', text: 'Cash back arrives as Zelk Points every three months.' },
];
