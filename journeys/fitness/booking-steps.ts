import { type ScheduledClass, STUDIOS, scheduleOf } from '../../local-service/subsystems/fitness/schedule.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

const HOUR = 3_600_000;

/** What the service keeps of a booking, as far as journeys check it. */
interface Booking {
  id: string;
  zelkClassId: string;
  seat?: { id: string; label: string };
  payment: { cardCents: number; zelkCashCents: number; points: number; creditCents: number };
  isVelloraSeat: boolean;
}

export const readBookings = async (service: ServiceControl) =>
  (await service.world<Booking[] | null>('class-bookings')) ?? [];

/** A class of the studio with free spots that can still be canceled after it was booked. */
export async function findOpenClass(
  service: ServiceControl,
  brand: string,
  isWanted: (item: ScheduledClass) => boolean = ({ openSpots, isVelloraClass }) => openSpots > 2 && !isVelloraClass,
): Promise<ScheduledClass> {
  const now = (await service.now()).getTime();
  const studios = STUDIOS.filter((studio) => studio.brand === brand);
  const classes = studios.flatMap((studio) => scheduleOf(studio, now + 48 * HOUR, now + 240 * HOUR));
  const found = classes.find((item) => isWanted(item));
  if (!found) throw new Error(`${brand} has no such class.`);
  return found;
}

export const openClass = (app: App, { zelkClassId, studio }: ScheduledClass) =>
  app.open(`/redeem/fitness/${studio.brand}/${zelkClassId}`);

export const acceptTerms = (app: App) => app.press('I agree to the booking terms', 'checkbox');

export const freeSeats = ({ page }: App) => page.getByRole('radio').and(page.locator(':not([aria-disabled="true"])'));

interface Entry {
  useCase?: string;
  refundOf?: string;
  spent: { card?: { cents: number }; points?: number; zelkCashCents?: number };
}

/** What was charged for classes. */
export async function readPurchases(service: ServiceControl): Promise<Entry[]> {
  const books = await service.world<Record<string, { entries: Entry[] }>>('books');
  return (books[ADA_ID]?.entries ?? []).filter(({ useCase, refundOf }) => useCase === 'FITNESS' && !refundOf);
}
