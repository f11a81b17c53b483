/*
 * Holds the fixed list of free extras for a class and checks what a member picks from it. A class
 * offers either the whole list or nothing.
 */
import type { ComplimentaryAddOn } from '@core/features/fitness/booking-types';
import { refuse } from '../../kit/answer.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import type { ScheduledClass } from './schedule.ts';

/**
 * The picture is looked up by the add-on's name unless another one is given, as for the shakes and
 * the towel.
 */
const addOn = (id: string, name: string, description: string, picture = name): ComplimentaryAddOn => ({
  id,
  name,
  description,
  imageUrl: pictureUrl('product', 'health', picture),
});

const ADD_ONS = [
  addOn('shake-vanilla', 'Vanilla protein shake', 'Ready at the bar when your class ends', 'Vanilla smoothie'),
  addOn('shake-berry', 'Berry protein shake', 'Ready at the bar when your class ends', 'Berry smoothie'),
  addOn('towel', 'Fresh towel', 'Waiting at your spot', 'Towels'),
  addOn('water', 'Bottle of water', 'Waiting at your spot'),
];

export const addOnsOf = ({ hasAddOn }: ScheduledClass) => (hasAddOn ? ADD_ONS : []);

/** The chosen add-ons with their names. */
export function requireAddOns(item: ScheduledClass, chosen: { id: string; quantity: number }[] = []) {
  // No choice gives an empty list. A class without add-ons refuses each one, as does a quantity
  // other than 1. The name is taken from the list here, so the booking carries it along with the
  // id.
  return chosen.map(({ id, quantity }) => {
    const offered = addOnsOf(item).find((candidate) => candidate.id === id);
    if (!offered || quantity !== 1) throw refuse({ status: 422, code: 'INVALID_ADD_ON' });
    return { id, quantity, name: offered.name };
  });
}
