import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { availableCreditsOf } from '../books/balances.ts';
import { BRANDS, type Brand, faceplateUrl, findBrand } from './brands.ts';
import { cardsOf, type GiftCard, isSoldOut, keep, markAsSpent, ownCard, redeem } from './cards.ts';
import { GIFT_PATH, giftPageRoutes } from './gift-page.ts';

const toBrandRecord = (world: World, brand: Brand) => ({
  id: brand.id,
  name: brand.name,
  faceplateUrl: faceplateUrl(brand),
  description: brand.description,
  variableRedeemMinDollars: brand.min,
  variableRedeemMaxDollars: brand.max,
  incrementDollars: brand.increment,
  fixedLoadAmountsDollars: brand.fixed,
  isSoldOut: isSoldOut(world, brand),
});

function toCardRecord({ id, brandId, valueCents, status, isSent }: GiftCard) {
  const brand = findBrand(brandId);
  if (!brand) throw new Error(`No gift card brand ${brandId}`);
  return {
    cardId: id,
    brandId,
    brandName: brand.name,
    brandFaceplateUrl: faceplateUrl(brand),
    valueDollars: valueCents / 100,
    status,
    isSent,
  };
}

const toOwnedCard = (card: GiftCard) => ({
  ...toCardRecord(card),
  issuedAt: card.issuedAt,
  giftFrom: card.giftFrom,
  paid: card.paid,
  barcodeType: findBrand(card.brandId)?.barcodeType,
  hasPin: card.pin !== undefined,
  giftLink: card.giftToken && `/-/web${GIFT_PATH}/${card.giftToken}`,
  addToWalletLink: findBrand(card.brandId)?.barcodeType && `demo-issuer://gift-cards/${card.id}/add-to-wallet`,
});

/** With `purchaseKey`, the card that was bought under this idempotency key, if any. */
function listCards({ world, memberId, query }: Exchange) {
  const key = query.get('purchaseKey');
  const cards = cardsOf(world, memberId).filter(({ purchaseKey }) => key === null || purchaseKey === key);
  return { cards: cards.map(toCardRecord) };
}

const creditOf = ({ world, memberId }: Exchange) => ({
  totalValue:
    availableCreditsOf(world, memberId, 'GIFT_CARD').reduce((sum, { valueCents }) => sum + valueCents, 0) / 100,
});

const redeemBody = z.strictObject({
  brandId: z.string(),
  giftcardAmountDollars: z.number().positive(),
  pointsAmount: z.int().min(0),
  creditAmountDollars: z.number().min(0),
  sendAfterPurchase: z.boolean(),
  zelkDeviceInformation: z.strictObject({ seonFingerprint: z.string().optional() }).optional(),
});

/** The vault's answer goes straight into its own labels. */
function reveal(exchange: Exchange) {
  const card = ownCard(exchange);
  if (card.isSent) throw refuse({ status: 403, code: 'GIFT_CARD_SENT' });
  if (card.status === 'ACTIVE') card.status = 'REVEALED';
  const body = { code: card.code.replace(/(\d{4})(?=\d)/g, '$1 '), pin: card.pin, barcode: card.code };
  return answer({ status: 200, body, headers: { 'cache-control': 'no-store' } });
}

const api = (method: Route['method'], path: string, handle: Route['handle'], body?: Route['body']): Route => ({
  host: 'api',
  method,
  path: `/gift-cards${path}`,
  handle,
  body,
});

export const giftCardRoutes: Route[] = [
  api('GET', '/brands', ({ world }) => ({ brands: BRANDS.map((brand) => toBrandRecord(world, brand)) })),
  api('GET', '/credit', creditOf),
  api('GET', '/cards', listCards),
  api('POST', '/cards', redeem, redeemBody),
  api('GET', '/cards/:cardId', (exchange) => toOwnedCard(ownCard(exchange))),
  api('POST', '/cards/:cardId/spent', markAsSpent),
  api('POST', '/cards/:cardId/claim', keep),
  {
    host: 'partner',
    method: 'GET',
    path: '/secure-reveal/gift-cards/cards/:cardId/secrets',
    auth: true,
    handle: reveal,
  },
  ...giftPageRoutes,
];
