/** The documents of the live document database, as each member may read them. */
import { refuse } from '../../kit/answer.ts';
import { piece, type World } from '../../kit/world.ts';
import { publish } from '../realtime/channels.ts';
import { dining, type Order, orderOfMember, visitsOf, visitWithChecks } from './orders.ts';

/** Counts every change, so that a listener can tell which of two snapshots is the newer one. */
const versions = piece('live-documents.version', () => ({ latest: 0 }));

const entryOf = ({ id, name, priceCents, quantity, selectedBy, paidBy }: Order['lines'][number]) => ({
  id: `entry-${id}`,
  itemId: id,
  name,
  amountCents: priceCents,
  quantity,
  selectedBy: selectedBy ?? null,
  paymentStatus: paidBy ? 'PAID' : 'UNPAID',
});

const entriesPath = ({ id, checkId }: Order) => `orders/${id}/checks/${checkId}/split-by-item`;

/** The documents at a path: those of a collection, or one. */
function read(world: World, memberId: string, path: string): unknown[] {
  const [root, id, , checkId] = path.split('/');
  if (root === 'visits') {
    const visit = visitsOf(world, memberId).find((held) => held.id === id);
    if (!visit) throw refuse({ status: 403, code: 'PERMISSION_DENIED' });
    return [visitWithChecks(world, visit)];
  }
  const order = orderOfMember(world, memberId, id, checkId);
  if (path !== entriesPath(order)) throw refuse({ status: 404, code: 'DOCUMENT_NOT_FOUND' });
  return order.lines.map(entryOf);
}

export const snapshot = (world: World, memberId: string, path: string) => ({
  path,
  version: versions(world).latest,
  documents: read(world, memberId, path),
});

/** Tells everyone at the table how the order stands now. */
export function publishOrder(world: World, order: Order): void {
  versions(world).latest += 1;
  for (const visit of dining(world).visits.filter(({ orderId }) => orderId === order.id)) {
    for (const path of [`visits/${visit.id}`, entriesPath(order)]) {
      publish(world, `documents#${visit.memberId}`, snapshot(world, visit.memberId, path));
    }
  }
}
