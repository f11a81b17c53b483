import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { Offer } from '../../local-service/subsystems/leases/offers.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { openRentTab } from './steps.ts';

export const SELECTION = '/resident-loyalty/lease-renewal/selection';
export const CLAIMS = '/residential/escrow/claims';

export async function openMyHome(app: App, memberId?: string) {
  await openRentTab(app, memberId);
  await app.press('My Home', 'radio');
}

export const skipAhead = async (service: ServiceControl) =>
  service.setClock(new Date((await service.now()).getTime() + 20_000));

export const offerOf = async (service: ServiceControl, apartmentId: number) =>
  (await service.world<{ offers: Offer[] }>('lease-offers')).offers.find((offer) => offer.apartmentId === apartmentId);

export async function awardedTo(service: ServiceControl, memberId: string) {
  const books = (await service.world<Record<string, Books>>('books'))[memberId];
  return (
    books?.entries.filter(({ description }) => description.startsWith('Award from')).map(({ received }) => received) ??
    []
  );
}
