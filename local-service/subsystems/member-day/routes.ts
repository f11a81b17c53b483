import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import { page } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { EVENTS } from '../experiences/catalog.ts';
import { experienceState, occurrencesOf } from '../experiences/schedule.ts';
import { listCollaborations } from './collaborations.ts';
import { activateOffer, showActivation } from './offers.ts';
import { currentMemberDay, setMemberDay } from './period.ts';
import { hasReminder, setReminder } from './reminders.ts';

const switchBody = z.strictObject({ isOn: z.boolean() });
type Switch = Exchange<z.infer<typeof switchBody>>;

/** A signature as vector artwork, in the color of its surroundings. */
const SIGNATURE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 215 82" fill="none" stroke="currentColor" stroke-width="2.6" stroke-linecap="round" stroke-linejoin="round"><path d="M9 66C16 45 22 26 29 14c1 17 5 34 11 48 5-19 11-36 20-50M57 52c-6 0-9 9-4 12 7 3 13-9 7-13-5-3-9 5-4 8 6 3 12-2 16-8-4 6-5 13 0 13 6 0 12-13 6-14-6 0-8 13-1 14 6 0 9-8 12-14 0 6-1 11-3 15 3-8 7-15 13-14"/><path d="M143 20c-14-6-29 14-26 31 2 14 16 15 27 4M148 55c-6-5-14 4-9 9 5 4 10-4 11-10-1 7 0 12 5 10 5-2 8-8 10-12 0 6 6 8 2 12-3 3-8 2-8-1M172 34c-3 11-6 23-4 29 2 4 8-1 11-6M164 44l17-3M180 57c6 0 9-7 5-8-6-1-8 14 0 14 6 0 10-8 12-26 1-8-4-7-5 1-1 11-1 24 4 25 4 0 7-3 10-8"/><path d="M20 76c54-7 116-8 178-4"/></svg>`;

function requireEvent(name = '') {
  const event = EVENTS.find(({ id }) => id === name);
  if (!event) throw refuse({ status: 404, code: 'EXPERIENCE_NOT_FOUND' });
  return event;
}

function showInventory({ world, params }: Exchange) {
  const event = requireEvent(params.name);
  const options = occurrencesOf(world, event).flatMap(({ ticketOptions }) => ticketOptions);
  return {
    name: event.id,
    total: options.length * event.spots,
    available: options.reduce((sum, { availability }) => sum + availability, 0),
  };
}

function showEntry({ world, memberId, params }: Exchange) {
  const { id } = requireEvent(params.name);
  const booking = experienceState(world).bookings.find(
    (it) => it.memberId === memberId && it.experienceId === id && new Date(it.endsAt) > world.now(),
  );
  return { name: id, hasEntry: booking !== undefined, startsAt: booking?.startsAt, timeZone: booking?.timeZone };
}

export const memberDayRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/public/vellora/period',
    auth: false,
    handle: ({ world }) => currentMemberDay(world),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/vellora/reminder',
    handle: ({ world, memberId }) => ({ isOn: hasReminder(world, memberId) }),
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/vellora/reminder',
    body: switchBody,
    handle({ world, memberId, body: { isOn } }: Switch) {
      setReminder(world, memberId, isOn);
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/loyalty/instant-offers/:offerId',
    handle: ({ world, memberId, params }) => showActivation(world, memberId, params.offerId),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/loyalty/instant-offers/:offerId/activate',
    handle: ({ world, memberId, params }) => activateOffer(world, memberId, params.offerId),
  },
  { host: 'api', method: 'GET', path: '/vellora/experiences/:name/inventory', handle: showInventory },
  { host: 'api', method: 'GET', path: '/vellora/experiences/:name/entry', handle: showEntry },
  {
    host: 'brand',
    method: 'GET',
    path: '/collaborations',
    auth: false,
    handle: ({ world }) => listCollaborations(world),
  },
  {
    host: 'brand',
    method: 'GET',
    path: '/collaborations/:id',
    auth: false,
    handle({ world, params }) {
      const found = listCollaborations(world).find(({ id }) => id === params.id);
      if (!found) throw refuse({ status: 404, code: 'COLLABORATION_NOT_FOUND' });
      return found;
    },
  },
  {
    host: 'static',
    method: 'GET',
    path: '/content/signatures/noor-castellan.svg',
    auth: false,
    handle: () => answer({ status: 200, body: SIGNATURE, headers: { 'content-type': 'image/svg+xml' } }),
  },
  {
    host: 'web',
    method: 'GET',
    path: '/vellora/gallery-night',
    handle: () =>
      page('Gallery night', '<p>You’re on the list. Members get in from 5:00 PM, an hour before everyone else.</p>'),
  },
  {
    host: 'partner',
    method: 'POST',
    path: '/member-day',
    testOnly: true,
    body: switchBody,
    handle({ world, body: { isOn } }: Switch) {
      setMemberDay(world, isOn);
      return currentMemberDay(world);
    },
  },
];
