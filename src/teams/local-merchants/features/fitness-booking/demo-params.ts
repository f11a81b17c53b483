import type { FitnessBookingRecord, FitnessClassEntry } from '@core/features/fitness/types';
import type { AskService, DemoParams } from '@core/services/navigation/route-params';
import { parseInTimezone } from '@core/services/time/date-time';
import { HOUR_MS, MINUTE_MS } from '@core/services/time/durations';

const DAY_AND_A_HALF = 36 * HOUR_MS;
const day = parseInTimezone(new Date(Date.now() + DAY_AND_A_HALF), 'America/New_York').format('YYYY-MM-DD');

/** Studios run the same times every day, and a class's id ends in the minute of its start. */
const classAt = (studio: string, time: string) =>
  `${studio}=${parseInTimezone(`${day}T${time}:00`, 'America/New_York').getTime() / MINUTE_MS}`;

const pilates = { brand: 'mindbody-formpilates', zelkClassId: classAt('mindbody-formpilates=1=form-pilates', '12:15') };
const ride = { brand: 'soulcycle', zelkClassId: classAt('soulcycle=1=1204', '12:15') };
const run = { brand: 'barrys', zelkClassId: classAt('barrys=1=barrys', '12:30') };

export async function bookClass(ask: AskService): Promise<{ zelkClassId: string; brand: string; bookingId?: string }> {
  const [booking] = await ask<FitnessBookingRecord[]>('GET', '/fitness/v2/bookings');
  if (!booking) {
    const studio = await ask<{ classes: FitnessClassEntry[] }>(
      'GET',
      '/fitness/merchants/catalog-form-pilates/classes',
    );
    const free = studio.classes.find(({ summaryDetails }) => summaryDetails.availability?.canBook);
    const order = { zelkClassId: free?.zelkClassId, paymentMethod: 'PWP' };
    await ask('POST', '/fitness/v2/bookings', order);
    return bookClass(ask);
  }
  const { zelkClassId, brand, id: bookingId } = booking;
  return { zelkClassId, brand, bookingId };
}

export const demoParams: DemoParams = {
  FitnessClassV2: { params: pilates, shows: 'About the class' },
  ChangeFitnessSeat: { params: ride, shows: 'Choose your spot' },
  ChangeBike: { params: ride, shows: 'Choose your spot' },
  ChangeBikeBarrys: { params: run, shows: 'Choose your spot' },
  ComplimentaryAddons: { params: run, shows: 'Add something extra' },
  FitnessCheckout: { params: pilates, shows: 'I agree to the' },
  FitnessBookingConfirmation: { params: bookClass, shows: 'Form Pilates' },
  FitnessPostPayment: { params: bookClass, shows: 'Form Pilates' },
  FitnessAccountLink: { params: { brand: 'soulcycle' }, shows: 'Link SoulCycle' },
  SCTermsAndConditionsScreen: { params: { brand: 'soulcycle' }, shows: 'SoulCycle member terms' },
};
