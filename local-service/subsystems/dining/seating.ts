import type { World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { getMerchant } from '../town/merchants.ts';
import { dining, dish, isClosed, type Order, order, type Visit, visitRecord, visitsOf } from './orders.ts';

/** A table that nobody has been sent to, or a new one with what the party has ordered. */
function findTable(world: World, { merchantId }: Visit): Order {
  const { orders, visits } = dining(world);
  const isTaken = ({ id, tableNumber }: Order) =>
    visits.some(
      (visit) => visit.orderId === id || (visit.merchantId === merchantId && visit.tableNumber === tableNumber),
    );
  const free = orders.find((open) => open.merchantId === merchantId && !isClosed(open) && !isTaken(open));
  if (free) return free;
  const dishes = [dish('Dish of the day', 27_00), dish('Sparkling water', 7_00)];
  const added = order(3001 + orders.length, merchantId, `${20 + orders.length}`, dishes);
  orders.push(added);
  return added;
}

/** The restaurant writes to members who have come for their reservation: nobody else can tell them their table's number. */
export function seatGuest(world: World, memberId: string) {
  const to = findMember(world, memberId)?.phoneNumber;
  for (const visit of visitsOf(world, memberId)) {
    if (!to || visit.orderId || visit.tableNumber || visitRecord(world, visit).status !== 'ONGOING') continue;
    visit.tableNumber = findTable(world, visit).tableNumber;
    const text = `Welcome to ${getMerchant(visit.merchantId).name}! You’re at table ${visit.tableNumber}.`;
    sendMessage(world, { channel: 'SMS', to, text });
  }
}
