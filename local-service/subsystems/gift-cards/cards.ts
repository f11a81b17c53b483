/*
 * Sells gift cards for points and credit, and keeps the cards that members own. A purchase passes
 * the checks on brand, stock, amount and price, then pays, and only then counts the sale and
 * stores a new card. The card list and the sales count per brand belong to the world, and the
 * other functions read or change cards in that same list. Refusals are thrown, so a step runs only
 * if those before it passed.
 */
import { randomBytes, randomInt, randomUUID } from 'node:crypto';
import { toCents } from '@core/services/format/money';
import { decline } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { availableCreditsOf, balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { pointsForCents } from '../loyalty/rates.ts';
import { ADA_ID, CORA_ID } from '../start/members.ts';
import { type Brand, findBrand } from './brands.ts';

/**
 * For a sent card, ACTIVE means that the friend hasn't opened it; with any other status, keep
 * refuses to take it back.
 */
type Status = 'ACTIVE' | 'REVEALED' | 'CLAIMED' | 'SPENT';

export interface GiftCard {
  id: string;
  memberId: string;
  brandId: string;
  valueCents: number;
  status: Status;
  isSent: boolean;
  issuedAt: string;
  /** Credit in dollars. */
  paid?: { points: number; credits: number };
  /** Who gave it, when the member didn't buy it. */
  giftFrom?: string;
  code: string;
  pin?: string;
  /** Opens the card for a friend, until the member takes it back. */
  giftToken?: string;
  /** The idempotency key of its purchase. */
  purchaseKey?: string;
}

/**
 * Builds a string and not a number, so leading zeros survive and the length is exact.
 */
const digits = (count: number) => Array.from({ length: count }, () => randomInt(10)).join('');

/** The last digit of the EAN and UPC codes. */
function checkDigitOf(code: string): number {
  // Weights run 3, 1, 3 from the right, so the same sum works for 11 and 12 digits. For
  // 12345678901 it is 98, which gives check digit 2.
  const sum = [...code].reverse().reduce((total, digit, index) => total + Number(digit) * (index % 2 === 0 ? 3 : 1), 0);
  // The outer remainder turns 10 into 0 when the sum is already a multiple of ten.
  return (10 - (sum % 10)) % 10;
}

function makeCode({ barcodeType }: Brand): string {
  const length = barcodeType === 'EAN-13' ? 12 : 11;
  // Other types, and cards without a barcode, get 16 digits. The even length matters for
  // Interleaved 2 of 5, which encodes digits in pairs.
  if (barcodeType !== 'EAN-13' && barcodeType !== 'UPC-A') return `6${digits(15)}`;
  // EAN-13 gets 12 random digits and UPC-A 11; the check digit completes them to 13 and 12.
  const code = digits(length);
  return code + checkDigitOf(code);
}

/**
 * Makes a card but neither stores nor charges for it. The generated fields follow the spread, so
 * they win over anything in the passed card.
 */
function issue(brand: Brand, card: Omit<GiftCard, 'id' | 'brandId' | 'status' | 'code' | 'pin'>): GiftCard {
  return {
    ...card,
    id: randomUUID(),
    brandId: brand.id,
    status: 'ACTIVE',
    code: makeCode(brand),
    pin: brand.hasPin ? digits(4) : undefined,
  };
}

/**
 * Gives two members their starting cards. The fixed id replaces the random one, so a seeded card
 * has a predictable id such as "welcome-marquee-cinemas"; seeding one brand twice would repeat an
 * id.
 */
function seedCards(world: World): GiftCard[] {
  const gift = (memberId: string, brandId: string, dollars: number, daysAgo: number, status: Status): GiftCard => {
    const brand = findBrand(brandId);
    if (!brand) throw new Error(`No gift card brand ${brandId}`);
    const issuedAt = new Date(world.now().getTime() - daysAgo * DAY_MS).toISOString();
    return {
      ...issue(brand, { memberId, valueCents: dollars * 100, isSent: false, issuedAt, giftFrom: 'Alder Court' }),
      id: `welcome-${brandId}`,
      status,
    };
  };
  return [
    gift(ADA_ID, 'copper-kettle-coffee', 15, 24, 'REVEALED'),
    gift(ADA_ID, 'marquee-cinemas', 30, 160, 'SPENT'),
    gift(CORA_ID, 'harvest-row-market', 50, 9, 'ACTIVE'),
  ];
}

const allCards = piece('gift-cards', seedCards);
/** Cards sold, by brand. */
const sales = piece('gift-card-sales', (): Record<string, number> => ({}));

/** Newest first. */
export const cardsOf = (world: World, memberId: string) =>
  allCards(world)
    .filter((card) => card.memberId === memberId)
    .reverse();

/**
 * Without a stock figure a brand never sells out. With a stock of 1, the first sale brings the
 * count to 1 and closes it.
 */
export const isSoldOut = (world: World, { id, stock }: Brand) =>
  stock !== undefined && (sales(world)[id] ?? 0) >= stock;

/**
 * Searches only the member's own cards, so another member's card gets the same 404 as one that
 * doesn't exist.
 */
export function ownCard({ world, memberId, params }: Exchange): GiftCard {
  const card = cardsOf(world, memberId).find(({ id }) => id === params.cardId);
  if (!card) throw decline('GIFT_CARD_NOT_FOUND', 'We couldn’t find this gift card.', 404);
  return card;
}

/**
 * Once keep has cleared a card's token, the old one no longer finds it.
 */
export const findGift = (world: World, token: string) => allCards(world).find(({ giftToken }) => giftToken === token);

export interface Redemption {
  brandId: string;
  giftcardAmountDollars: number;
  pointsAmount: number;
  creditAmountDollars: number;
  sendAfterPurchase: boolean;
}

/**
 * Steps start at min: with 50 to 500 in steps of 25, 75 passes and 60 doesn't. Fractions of a
 * dollar fail as well.
 */
function checkAmount({ min, max, increment = 1, fixed }: Brand, dollars: number) {
  const isSold = fixed
    ? fixed.includes(dollars)
    : dollars >= min && dollars <= max && (dollars - min) % increment === 0;
  if (!isSold) throw decline('GIFT_CARD_AMOUNT_UNAVAILABLE', 'This card doesn’t come in that amount. Try another one.');
}

/** Takes the credits that expire first. */
function pay(world: World, memberId: string, brand: Brand, cents: { total: number; credit: number }, points: number) {
  // Comparing as text gives date order only while the expiry strings share a sortable format such
  // as ISO in UTC.
  const credits = availableCreditsOf(world, memberId, 'GIFT_CARD').sort((a, b) =>
    a.expiresAt.localeCompare(b.expiresAt),
  );
  // Both balances are checked before the first charge, so a refusal here takes nothing.
  const held = credits.reduce((sum, { valueCents }) => sum + valueCents, 0);
  if (cents.credit > held) throw decline('INSUFFICIENT_CREDIT', 'You don’t have enough gift card credit.');
  if (points > balancesOf(world, memberId).points)
    throw decline('INSUFFICIENT_POINTS', 'You don’t have enough points.');

  const purchase = { description: `${brand.name} gift card`, category: 'REWARDS' } as const;
  const pointsCents = cents.total - cents.credit;
  // With no credit the loop below would stop at once and charge nothing, so points alone are
  // charged here.
  if (cents.credit === 0) {
    charge(world, memberId, { ...purchase, totalCents: cents.total, tenders: { points } });
    return;
  }
  // One charge per credit used. For a $50 card with $12 of credit, held as $10 and $5, the first
  // charge is $48 (the $10 plus $38 in points) and the second is $2.
  let due = cents.credit;
  for (const held of credits) {
    if (due === 0) break;
    // True only until some credit is used, so the points are taken once.
    const isFirst = due === cents.credit;
    const used = Math.min(due, held.valueCents);
    charge(world, memberId, {
      ...purchase,
      totalCents: used + (isFirst ? pointsCents : 0),
      tenders: { points: isFirst ? points : 0, credit: { id: held.id, cents: used } },
    });
    due -= used;
  }
}

export function redeem({ world, memberId, headers, body, now }: Exchange<Redemption>) {
  const brand = findBrand(body.brandId);
  if (!brand) throw decline('GIFT_CARD_BRAND_NOT_FOUND', 'We no longer sell this gift card.', 404);
  if (isSoldOut(world, brand))
    throw decline('GIFT_CARD_SOLD_OUT', `${brand.name} gift cards are sold out right now.`, 409);
  checkAmount(brand, body.giftcardAmountDollars);

  const cents = { total: toCents(body.giftcardAmountDollars), credit: toCents(body.creditAmountDollars) };
  // The caller sends the price it showed, and it must equal the current rate for the part that
  // credit doesn't cover. Testing for too much credit first keeps a negative amount out of the
  // rate.
  if (cents.credit > cents.total || pointsForCents(cents.total - cents.credit, 'GIFT_CARD') !== body.pointsAmount) {
    throw decline('GIFT_CARD_PRICE_CHANGED', 'The price has changed. Please check it and try again.', 409);
  }
  pay(world, memberId, brand, cents, body.pointsAmount);

  // Counted after payment, so a declined payment uses up no stock.
  sales(world)[brand.id] = (sales(world)[brand.id] ?? 0) + 1;
  const card = issue(brand, {
    memberId,
    valueCents: cents.total,
    isSent: body.sendAfterPurchase,
    issuedAt: now().toISOString(),
    paid: { points: body.pointsAmount, credits: body.creditAmountDollars },
    giftToken: body.sendAfterPurchase ? randomBytes(18).toString('base64url') : undefined,
    purchaseKey: headers['idempotency-key'],
  });
  allCards(world).push(card);
  return { cardId: card.id };
}

/**
 * A sent card is refused, because it is the friend's to spend until keep takes it back.
 */
export function markAsSpent(exchange: Exchange) {
  const card = ownCard(exchange);
  if (card.isSent) throw decline('GIFT_CARD_SENT', 'You sent this gift card to a friend.', 409);
  card.status = 'SPENT';
  return {};
}

/** Takes back a card that a friend hasn't opened. */
export function keep(exchange: Exchange) {
  const card = ownCard(exchange);
  if (card.isSent && card.status !== 'ACTIVE') {
    throw decline('GIFT_CARD_OPENED', 'Your friend has already opened this gift card.', 409);
  }
  // Clearing the token closes the friend's link. On a card that wasn't sent, this changes nothing
  // that matters, so calling it twice is harmless.
  Object.assign(card, { isSent: false, giftToken: undefined });
  return {};
}
