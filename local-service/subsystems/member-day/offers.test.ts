/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { booksOf } from '../books/balances.ts';
import { messages } from '../identity/messages.ts';
import { ADA_ID } from '../start/members.ts';
import { activateOffer, showActivation } from './offers.ts';
import { setMemberDay } from './period.ts';
import { announceMemberDay, hasReminder, setReminder } from './reminders.ts';

const makeWorld = () => new World(() => new Date('2027-02-10T17:00:00Z'));

test('the bonus can be activated on member day only, and once', () => {
  const world = makeWorld();
  const activate = (offerId: string) => {
    try {
      return activateOffer(world, ADA_ID, offerId).points;
    } catch (error) {
      return (error as { refusal: { code: string } }).refusal.code;
    }
  };
  expect(activate('member-day-bonus-2027-03')).toBe('OFFER_NOT_OPEN');
  setMemberDay(world, true);
  const offerId = 'member-day-bonus-2027-02';
  expect(['member-day-bonus-2027-03', offerId, offerId].map(activate)).toEqual([
    'OFFER_NOT_FOUND',
    750,
    'OFFER_ALREADY_ACTIVATED',
  ]);
  expect(showActivation(world, ADA_ID, offerId).status).toBe('ACTIVATED');
  const bonuses = booksOf(world, ADA_ID).entries.filter(({ description }) => description === 'Member-day bonus');
  expect(bonuses.map(({ received }) => received.points)).toEqual([750]);
});

test('members who asked get one text when the member day starts', () => {
  const world = makeWorld();
  setReminder(world, ADA_ID, true);
  announceMemberDay(world);
  expect(messages(world)).toEqual([]);
  setMemberDay(world, true);
  announceMemberDay(world);
  announceMemberDay(world);
  expect(messages(world)).toHaveLength(1);
  expect(hasReminder(world, ADA_ID)).toBe(false);
});
