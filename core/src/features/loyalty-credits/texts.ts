import { getCurrentEasternTime } from '@core/services/time/current-time';
import { CreditCategory } from './types';

interface CreditContent {
  /** An icon token of the design system. */
  icon?: string;
  heading: string;
  subHeading: string;
  defaultCreditName: string;
  amountCreditName?: string;
  appliedCreditLabel: string;
  sheetHeading: string;
  sheetDescription: string;
}

export const creditsContent: Record<CreditCategory, CreditContent> = {
  [CreditCategory.Blade]: {
    icon: 'helicopter-line-2',
    heading: 'You have a BLADE flight credit',
    subHeading: 'Credit can be applied at checkout when you book through Zelk',
    defaultCreditName: 'BLADE credit',
    appliedCreditLabel: 'BLADE credit applied',
    sheetHeading: 'BLADE flight credit',
    sheetDescription:
      'Book your free BLADE flight directly from the Travel tab. Your credit will be applied at checkout.',
  },
  [CreditCategory.Collection]: {
    icon: 'gift-line',
    heading: 'You have credits available',
    subHeading: 'Redeem towards items at checkout',
    defaultCreditName: 'Collection credit',
    appliedCreditLabel: 'Item credit applied',
    sheetHeading: 'Collection credits',
    sheetDescription: '',
  },
  [CreditCategory.GiftCards]: {
    icon: 'gift-cards-regular',
    heading: 'You have credits available',
    subHeading: 'Redeem towards a gift card',
    defaultCreditName: 'Gift card credit',
    appliedCreditLabel: 'Credit applied',
    sheetHeading: 'Gift card credits',
    sheetDescription: '',
  },
  [CreditCategory.Fitness]: {
    heading: 'You have class credits available',
    subHeading: 'Apply to select classes at checkout',
    defaultCreditName: 'Fitness Credit',
    appliedCreditLabel: 'Fitness Credit applied',
    sheetHeading: 'Class credits',
    sheetDescription:
      'Redeem credits for fitness classes around your neighborhood. You can choose to apply them at checkout when booking.',
    amountCreditName: 'Fitness Credit',
  },
  [CreditCategory.Hotel]: {
    icon: 'hotel-bed-regular',
    heading: 'You have a hotel credit',
    subHeading: 'Book a stay of two-nights or more with your Zelk Card.',
    defaultCreditName: 'Zelk Hotel Credit',
    appliedCreditLabel: 'Hotel credit applied',
    sheetHeading: 'Zelk Hotel Credit',
    sheetDescription:
      'Your credit will be available at checkout when you book through Zelk Travel and use your Zelk Card. A two-night minimum stay is required.',
  },
};

/** For choosing a credit at a checkout. */
export const creditStrings = {
  AVAILABLE_CREDITS: 'Available credits',
  SELECT_TO_APPLY: 'Select a credit to apply',
  REDEEM_CREDITS: 'Redeem credits',
  REMOVE_CREDIT: 'Remove credit',
} as const;

/** It ends when the cash expires, at midnight in New York. */
const readYear = () => getCurrentEasternTime().slice(0, 4);

/** For the credits screens and the Zelk Cash balance widget. */
export const credit_strings = {
  AVAILABLE: 'Available',
  REDEEMED: 'Redeemed',
  YOUR_CREDITS: 'Your Credits',
  VIEW_ALL: 'View all',
  NO_CREDITS: 'You don’t have any available credits',
  ZELK_CASH_BALANCE: {
    HEADER: 'Unlock more credits',
    DESCRIPTION: 'Redeem your Zelk Cash for flexible credits to use in our ecosystem — up to $4,500 in annual value.',
    get WIDGET_LABEL() {
      return `Your ${readYear()} Zelk Cash balance`;
    },
    get WIDGET_FOOTER() {
      return `Expires 12/31/${readYear().slice(-2)}`;
    },
  },
  CREDIT_ACTIVITY: 'Credit activity',
} as const;

export const CREDIT_SEGMENT_OPTIONS = [credit_strings.AVAILABLE, credit_strings.REDEEMED];
