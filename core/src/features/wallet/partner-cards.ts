import type { WalletCreditCard } from './types';

export const ALASKA_CARD_POINTS_MULTIPLIER = 3;
export const UNITED_CARD_POINTS_MULTIPLIER = 2;
export const FLYING_BLUE_CARD_POINTS_MULTIPLIER = 3;
export const PARTNER_CARD_UNO_POINTS_MULTIPLIER = 3;
export const ALASKA_PAYMENT_DESCRIPTION = '3 Atmos Points per $1';
export const UNITED_PAYMENT_DESCRIPTION = '2 United Miles per $1';
export const FLYING_BLUE_PAYMENT_DESCRIPTION = '3 Flying Blue Miles per $1';
export const PARTNER_CARD_UNO_PAYMENT_DESCRIPTION = '';
export const CARD_PRODUCTS_HIDE_FEES_LINK: readonly string[] = ['UNITED_CARD'];

export const calculateRewardsEarnedForAlaskaCard = (dollars: number) =>
  Math.floor(dollars * ALASKA_CARD_POINTS_MULTIPLIER);
export const calculateRewardsEarnedForUnitedCard = (dollars: number, isCardVerified: boolean) =>
  Math.floor(isCardVerified ? dollars * UNITED_CARD_POINTS_MULTIPLIER : dollars);
export const calculateRewardsEarnedForFlyingBlueCard = (dollars: number) =>
  Math.floor(dollars * FLYING_BLUE_CARD_POINTS_MULTIPLIER);
export const calculateRewardsEarnedForPartnerCardUno = (dollars: number) =>
  Math.floor(dollars * PARTNER_CARD_UNO_POINTS_MULTIPLIER);

export const shouldHideLearnToPayWithoutFeesLink = ({ cardProduct }: Pick<WalletCreditCard, 'cardProduct'>) =>
  CARD_PRODUCTS_HIDE_FEES_LINK.includes(cardProduct ?? '');
