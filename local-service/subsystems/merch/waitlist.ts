import type { SwagWaitlistEntry } from '@core/features/merch/types';
import { z } from 'zod';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { members } from '../start/members.ts';
import { changeStock, findVariant } from './catalog.ts';

/** Soon enough for someone who tries the app to see it. */
const RESTOCK_AFTER_MS = 10 * MINUTE_MS;
const RESTOCKED_UNITS = 5;

interface Entry {
  memberId: string;
  variantId: string;
  joinedAt: string;
}

const waitlist = piece('merch-waitlist', (): Entry[] => []);

const findEntry = (world: World, memberId: string, variantId: string) =>
  waitlist(world).find((entry) => entry.memberId === memberId && entry.variantId === variantId);

const show = ({ world, memberId, params }: Exchange): SwagWaitlistEntry => ({
  status: findEntry(world, memberId, params.variantId ?? '') ? 'ACTIVE' : 'NONE',
});

const joinBody = z.strictObject({ productVariantId: z.string() });

function join({ world, memberId, body, now }: Exchange<z.infer<typeof joinBody>>): SwagWaitlistEntry {
  const variantId = findVariant(world, body.productVariantId).variant.id;
  if (!findEntry(world, memberId, variantId)) {
    waitlist(world).push({ memberId, variantId, joinedAt: now().toISOString() });
  }
  return { status: 'ACTIVE' };
}

/** Restocks what members wait for, and tells them. */
export function restockForWaitlist(world: World) {
  const isDue = ({ joinedAt }: Entry) => world.now().getTime() - Date.parse(joinedAt) >= RESTOCK_AFTER_MS;
  const due = new Set(
    waitlist(world)
      .filter(isDue)
      .map(({ variantId }) => variantId),
  );
  for (const variantId of due) {
    const { product, variant } = findVariant(world, variantId);
    if (variant.isSoldOut) changeStock(world, variantId, RESTOCKED_UNITS);
    const waiting = waitlist(world).filter((entry) => entry.variantId === variantId);
    for (const entry of waiting) {
      waitlist(world).splice(waitlist(world).indexOf(entry), 1);
      const member = members(world).find(({ id }) => id === entry.memberId);
      const text = `${product.title} (${variant.displayName}) is back in the Zelk Collection.`;
      const link = `/rewards/collection/p/${product.slug}`;
      if (member) sendMessage(world, { channel: 'EMAIL', to: member.email, text, link });
    }
  }
}

export const waitlistRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/collection/waitlist/:variantId', handle: show },
  { host: 'api', method: 'POST', path: '/collection/waitlist', body: joinBody, handle: join },
];
