import { randomUUID } from 'node:crypto';
import type { ThirdPartyCardType, WalletCreditCard } from '@core/features/wallet/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { UNITED_CARD_BIN } from '../transfer-partners/partner-cards.ts';
import { startCheck } from './issuer-routes.ts';
import { factsOf, nextId, walletOf } from './records.ts';

const known = z.strictObject({
  cards: z
    .array(
      z.strictObject({
        id: z.union([z.string(), z.number()]),
        cvv: z.string(),
        cardNumber: z.string().optional(),
        expirationDate: z.string().optional(),
        zipCode: z.string().optional(),
      }),
    )
    .length(1),
});

const other = z.strictObject({
  cardNumber: z.string().regex(/^\d{13,19}$/),
  expirationMonth: z.string().regex(/^\d\d$/),
  expirationYear: z.string().regex(/^\d{4}$/),
  cvv: z.string().regex(/^\d{3,4}$/),
  zipCode: z.string().min(3),
  countryCode: z.string().length(3),
  isHsaFsaCard: z.boolean().optional(),
  enableMastercardVerification: z.boolean(),
});

function parse<Body>(type: z.ZodType<Body>, body: unknown): Body {
  const checked = type.safeParse(body);
  if (checked.success) return checked.data;
  throw refuse({ status: 400, code: 'INVALID_REQUEST', message: z.prettifyError(checked.error) });
}

/** A member claims a card that the card networks know to be theirs. */
export function linkKnownCards(exchange: Exchange) {
  const [claim] = parse(known, exchange.body).cards;
  const wallet = walletOf(exchange);
  const card = wallet.preFetchedCreditCards.find(({ id }) => String(id) === String(claim?.id));
  const facts = factsOf(exchange).knownCards[card?.id ?? 0];
  if (!claim || !card || !facts) return { results: [{ status: 'FAILURE', code: 'CARD_ALREADY_IN_WALLET' }] };

  const isAsked = facts.asksFor.includes('EXPIRATION_DATE');
  const isRight = claim.cvv === facts.securityCode && (!isAsked || claim.expirationDate === facts.expirationDate);
  if (!isRight) {
    return { results: [{ status: 'FAILURE', code: 'VERIFICATION_FAILED', verificationFields: facts.asksFor }] };
  }
  wallet.preFetchedCreditCards = wallet.preFetchedCreditCards.filter((candidate) => candidate !== card);
  wallet.creditCards.push({ ...card, createTime: exchange.now().toISOString() });
  return { results: [{ status: 'SUCCESS' }] };
}

const BRAND_NAMES = { AMEX: 'Amex', MASTERCARD: 'Mastercard', DISCOVER: 'Discover', VISA: 'Visa' };

export function brandOf(cardNumber: string): keyof typeof BRAND_NAMES {
  if (/^3[47]/.test(cardNumber)) return 'AMEX';
  if (/^(5[1-5]|2[2-7])/.test(cardNumber)) return 'MASTERCARD';
  return cardNumber.startsWith('6') ? 'DISCOVER' : 'VISA';
}

/** Issuers tell apart credit and debit by the number; here those that end in 0 to 4 are credit cards. */
function kindOf(cardNumber: string, isHealthCard = false): ThirdPartyCardType {
  if (isHealthCard) return 'HSA_OR_FSA_DEBIT_CARD';
  return /[0-4]$/.test(cardNumber) ? 'CREDIT_CARD' : 'DEBIT_CARD';
}

/** Sandboxes of card networks give this number to a card that every issuer declines. */
export const DECLINED = '4000000000000002';

/** A member adds a card by its number. What is kept of it is a token and the last four digits. */
export function linkOtherCard(exchange: Exchange) {
  const { cardNumber, zipCode, isHsaFsaCard, enableMastercardVerification } = parse(other, exchange.body);
  if (cardNumber === DECLINED) throw refuse({ status: 402, code: 'CARD_DECLINED' });

  const wallet = walletOf(exchange);
  const facts = factsOf(exchange);
  const cardNumberLastFour = cardNumber.slice(-4);
  const brand = brandOf(cardNumber);
  const isSameCard = (card: WalletCreditCard) => card.cardNumberLastFour === cardNumberLastFour && card.brand === brand;
  if (wallet.creditCards.some(isSameCard)) {
    throw refuse({ status: 409, code: 'CARD_ALREADY_IN_WALLET' });
  }
  // A card that comes back is known by its old id, so that refunds of earlier purchases reach it.
  const id = facts.removedCards.findLast(isSameCard)?.id ?? nextId(exchange);
  facts.billingZips[id] = zipCode;
  const thirdPartyCardType = kindOf(cardNumber, isHsaFsaCard);
  const card: WalletCreditCard = {
    id,
    uuid: randomUUID(),
    alias: isHsaFsaCard ? 'HSA/FSA card' : BRAND_NAMES[brand],
    brand,
    cardNumberLastFour,
    cardNumber: `tok_${id}`,
    issuer: 'thirdparty',
    thirdPartyCardType,
    cardProduct: isHsaFsaCard ? 'HSA_FSA_CARD' : 'THIRD_PARTY_CARD',
    createTime: exchange.now().toISOString(),
    addToWalletLink: `demo-issuer://cards/${id}/add-to-wallet`,
    ...(cardNumber.startsWith(UNITED_CARD_BIN) && { alias: 'United card', cardProduct: 'UNITED_CARD' }),
  };
  if (brand !== 'MASTERCARD' || !enableMastercardVerification) {
    wallet.creditCards.push(card);
    return { cardId: id };
  }
  facts.pendingCards.push(card);
  return { cardId: id, threeDSParams: startCheck(exchange, id) };
}
