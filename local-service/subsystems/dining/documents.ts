/** Plays the live document database: members read documents, follow them over the socket and change them by field. */
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { bringDishes } from './kitchen.ts';
import { publishOrder, snapshot } from './live.ts';
import { orderOfMember, visitsOf } from './orders.ts';

const update = z.strictObject({ path: z.string(), fields: z.strictObject({ selectedBy: z.string().nullable() }) });

function changeEntry({ world, memberId, body: { path, fields } }: Exchange<z.infer<typeof update>>) {
  const [, orderId, , checkId, , entryId] = path.split('/');
  const order = orderOfMember(world, memberId, orderId, checkId);
  const line = order.lines.find(({ id }) => `entry-${id}` === entryId);
  if (!line) throw refuse({ status: 404, code: 'DOCUMENT_NOT_FOUND' });
  // Members may select a line for themselves or clear it with `null`, but can't select it in
  // someone else's name. Clearing is stored as undefined.
  if (fields.selectedBy !== null && fields.selectedBy !== memberId) {
    throw refuse({ status: 403, code: 'PERMISSION_DENIED' });
  }
  line.selectedBy = fields.selectedBy ?? undefined;
  publishOrder(world, order);
}

export const documentRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/live-documents',
    testOnly: true,
    handle({ world, memberId, query }) {
      const path = query.get('path') ?? '';
      const answer = snapshot(world, memberId, path);
      const visit = visitsOf(world, memberId).find(({ id }) => path === `visits/${id}`);
      // Reading a visit with an order also calls `bringDishes`, so this GET isn't a pure read. It
      // comes after `snapshot`, so if that throws, the kitchen isn't called.
      if (visit?.orderId) bringDishes(world, visit.orderId);
      return answer;
    },
  },
  { host: 'api', method: 'PATCH', path: '/live-documents', testOnly: true, body: update, handle: changeEntry },
];
