import { randomUUID } from 'node:crypto';
import { toCents } from '@core/services/format/money';
import type { AirlineCredit } from '@travel/flights/airline-credits';
import { DAY_MS, easternDayOf } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { ADA_ID } from '../start/members.ts';

/** By member. A change or a cancellation that is refunded as credit adds one, and a booking uses it up. */
export const airlineCredits = piece('airline-credits', (world): Record<string, AirlineCredit[]> => {
  const expiresIn = (days: number) => new Date(world.now().getTime() + days * DAY_MS).toISOString().slice(0, 10);
  const holder = { holderFirstName: 'Ada', holderLastName: 'Moreno', currency: 'USD' };
  return {
    [ADA_ID]: [
      {
        ...holder,
        creditId: 'acd_jetblue_1',
        status: 'available',
        airlineIataCode: 'B6',
        airlineName: 'JetBlue',
        amount: '86.20',
        expiresAt: expiresIn(210),
      },
      {
        ...holder,
        creditId: 'acd_united_1',
        status: 'used',
        airlineIataCode: 'UA',
        airlineName: 'United Airlines',
        amount: '140.00',
        expiresAt: expiresIn(40),
      },
    ],
  };
});

const dayIn = (world: World, days: number) => easternDayOf(new Date(world.now().getTime() + days * DAY_MS));

/** Every credit that the member was ever given. */
export function creditsOf(world: World, memberId: string): AirlineCredit[] {
  const credits = airlineCredits(world)[memberId] ?? [];
  for (const credit of credits) {
    if (credit.status === 'available' && credit.expiresAt < dayIn(world, 0)) credit.status = 'expired';
  }
  return credits;
}

const RETURNED_CREDIT_DAYS = 30;

/** Makes a used credit available again. One that has expired meanwhile can be spent for another while. */
export function returnCredit(world: World, credit: AirlineCredit, cents: number) {
  const { expiresAt } = credit;
  Object.assign(credit, {
    status: 'available',
    amount: (cents / 100).toFixed(2),
    expiresAt: expiresAt < dayIn(world, 0) ? dayIn(world, RETURNED_CREDIT_DAYS) : expiresAt,
  });
}

export const creditsFor = (world: World, memberId: string, airline: string): AirlineCredit[] =>
  creditsOf(world, memberId).filter(
    ({ status, airlineIataCode }) => status === 'available' && airlineIataCode === airline,
  );

/** Takes an amount off the credits. What is left of one stays available as a credit of its own. Returns their ids. */
export function spendCredits(world: World, memberId: string, credits: AirlineCredit[], cents: number): string[] {
  let left = cents;
  return credits.flatMap((credit) => {
    const valueCents = toCents(credit.amount);
    const usedCents = Math.min(left, valueCents);
    left -= usedCents;
    if (usedCents === 0) return [];
    if (usedCents < valueCents) {
      const amount = ((valueCents - usedCents) / 100).toFixed(2);
      creditsOf(world, memberId).push({ ...credit, creditId: `acd_${randomUUID()}`, amount });
    }
    Object.assign(credit, { status: 'used', amount: (usedCents / 100).toFixed(2) });
    return credit.creditId;
  });
}
