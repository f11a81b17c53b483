import { randomUUID } from 'node:crypto';
import type { SwitchableMerchant } from '@core/features/wallet/knot';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { getMerchant } from '../town/merchants.ts';
import { walletOf } from './records.ts';

type Statuses = Record<number, SwitchableMerchant['status']>;

interface CardOnFile {
  /** By the card's uuid, which a replacement changes, then merchant; the others are unlinked. */
  statuses: Record<string, Statuses>;
  sessions: Record<string, { cardId: string; merchantId: number }>;
}

const cardOnFile = piece('card-on-file', (): CardOnFile => ({ statuses: {}, sessions: {} }));

const merchant = (id: number, name: string, multiplier?: number): Omit<SwitchableMerchant, 'status'> => ({
  id,
  name,
  logoUrl: pictureUrl('logo', 'mark', name, { width: 120, height: 120 }),
  offers: multiplier ? [{ type: 'POINTS_MULTIPLIER', multiplier }] : [],
});

/** Two are from the town; the others sell only online. */
const MERCHANTS = [
  merchant(11, getMerchant('corner-cup').name, 3),
  merchant(12, 'Parcel & Post'),
  merchant(13, 'Nightowl Streaming', 2),
  merchant(14, 'Greengrocer Online', 2),
  merchant(15, 'Metro Bikes'),
  merchant(16, getMerchant('tidy-home').name),
];

const session = z.strictObject({
  cardType: z.literal('zelk_cardless'),
  cardId: z.string().min(1),
  merchantId: z.union([z.string(), z.number()]),
  zelkDeviceInformation: z.strictObject({ seonFingerprint: z.string().optional() }).optional(),
});
const verdict = z.strictObject({ status: z.enum(['linked', 'pending', 'failed']) });

export const merchantRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/knot/fetch/merchant-list',
    body: z.strictObject({ cardId: z.string().optional() }),
    handle: ({ world, body }: Exchange<{ cardId?: string }>) => {
      const statuses = cardOnFile(world).statuses[body.cardId ?? ''] ?? {};
      return MERCHANTS.map((known) => ({ ...known, status: statuses[known.id] ?? 'unlinked' }));
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/knot/session',
    body: session,
    handle: (exchange: Exchange<z.infer<typeof session>>) => {
      const { cardId, merchantId } = exchange.body;
      const isOwnCard = walletOf(exchange).creditCards.some(({ uuid, isZelkCard }) => isZelkCard && uuid === cardId);
      if (!isOwnCard) throw refuse({ status: 404, code: 'CARD_NOT_FOUND' });
      const sessionId = randomUUID();
      cardOnFile(exchange.world).sessions[sessionId] = { cardId, merchantId: Number(merchantId) };
      return { sessionId };
    },
  },
  {
    // The partner's word on how a session ended.
    host: 'partner',
    method: 'PUT',
    path: '/card-switching/sessions/:sessionId',
    testOnly: true,
    body: verdict,
    handle: ({ world, params, body }: Exchange<z.infer<typeof verdict>>) => {
      const { sessions, statuses } = cardOnFile(world);
      const known = sessions[params.sessionId ?? ''];
      if (!known) throw refuse({ status: 404, code: 'SESSION_NOT_FOUND' });
      statuses[known.cardId] = { ...statuses[known.cardId], [known.merchantId]: body.status };
    },
  },
];
