export const giftCardStrings = {
  GIFT_CARD_TRAILING: 'gift card',
  CHECKOUT_ERROR: 'Something went wrong. Please try again later.',
} as const;

export enum YourGiftCardsTabStatus {
  ACTIVE = 'Active',
  SENT = 'Sent',
  SPENT = 'Spent',
}

export const GIFT_CARD_STATUS = [
  { id: 'active', name: YourGiftCardsTabStatus.ACTIVE },
  { id: 'sent', name: YourGiftCardsTabStatus.SENT },
  { id: 'spent', name: YourGiftCardsTabStatus.SPENT },
] as const;

export const EMPTY_LIST_TEXTS: Record<YourGiftCardsTabStatus, { title: string; text: string }> = {
  Active: { title: 'No gift cards to use', text: 'Cards you buy will show up here, ready to scan.' },
  Sent: { title: 'Nothing sent yet', text: 'Gift cards you buy for friends will show up here.' },
  Spent: { title: 'Nothing spent yet', text: 'Mark a card as spent to move it here.' },
};

/** Over a brand's instructions, by way of use. */
export const USE_TITLES = {
  redemptionInstructionsOnline: 'Online',
  redemptionInstructionsStore: 'In stores',
  redemptionInstructionsRestaurant: 'At restaurants',
  redemptionInstructionsApp: 'In the app',
} as const;

/** For `OpenAttemptNotice`. */
export const PURCHASE_NOTICE = {
  noun: 'gift card purchase',
  advice: 'Check your gift cards before you buy another one.',
};
