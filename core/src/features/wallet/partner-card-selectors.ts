import { checkIsWalletCreditCard } from './item-tests';
import type { WalletAccount, WalletCreditCard } from './types';
import type { WalletCardProduct } from './vocabulary';

const ofProduct =
  (...products: WalletCardProduct[]) =>
  (account: WalletAccount | null | undefined): account is WalletCreditCard =>
    checkIsWalletCreditCard(account) && products.some((product) => product === account.cardProduct);

export const selectUnitedCard = ofProduct('UNITED_CARD', 'UNITED_CARD_UNVERIFIED');
export const selectUnitedCardUnverified = ofProduct('UNITED_CARD_UNVERIFIED');
export const selectAlaskaCard = ofProduct('ALASKA_VISA_SIGNATURE');
export const selectFlyingBlueCard = ofProduct('AIR_FRANCE_KLM_CARD');
export const selectPartnerCardUno = ofProduct('QATAR_AIRWAYS_CARD');
