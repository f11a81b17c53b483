import type { ExperienceBooking } from '@core/features/experiences/types';
import type { MerchantRecord } from '@core/features/merchants/types';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { isNotFound } from '@core/services/errors/error-checks';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { mapSpecificToGenericBookings, toSpecificBookings } from './rules';
import type { ClassBooking, GenericBooking, MerchantBookings } from './types';

const classSchema = s.object<ClassBooking['class']>({
  zelkClassId: s.string,
  startDateTime: s.dispensable(s.dateString),
  locationTimezone: s.dispensable(s.timeZone),
});
const classes = s.optional(s.list(s.object<ClassBooking>({ id: s.withDefault(s.string, ''), class: classSchema })));
const experienceSchema = s.object<ExperienceBooking>({
  id: s.string,
  title: s.withDefault(s.string, 'Your experience'),
  startsAt: s.dateString,
  endsAt: s.dispensable(s.dateString),
  timeZone: s.dispensable(s.timeZone),
  merchant: s.withDefault(s.object({}), {}),
});
const bookingsSchema = s.object<MerchantBookings>({
  fitness: classes,
  soulcycle: classes,
  experience: s.optional(s.list(experienceSchema)),
  dining: s.optional(s.list(s.object({ id: s.string, merchantId: s.string, startsAt: s.dispensable(s.dateString) }))),
});

type Fetcher = ThunkExtra['fetcher'];

/** Nothing if the merchant has left the program. */
async function fetchMerchant(fetcher: Fetcher, id: string): Promise<MerchantRecord | undefined> {
  try {
    const { data } = await fetcher.get<MerchantRecord>({
      url: path`/public/merchants/${id}`,
      auth: true,
      ...retryOptions,
    });
    // Services write ids as text and as numbers, and the booking is found by the one that it names.
    return { ...data, id };
  } catch (error) {
    if (isNotFound(error)) return undefined;
    throw error;
  }
}

/**
 * The member's upcoming bookings of every kind. A failed request fails the whole list, and the former one would go on naming
 * what the member has just canceled.
 */
export const getAllBookings = createAsyncThunk<
  { bookings: GenericBooking[] },
  void,
  { extra: ThunkExtra; rejectValue: ZelkErrorDetails }
>('allBookings/getAllBookings', async (_, { extra: { fetcher, handleError }, rejectWithValue }) => {
  try {
    const response = await fetcher.get({ url: '/merchants/bookings', auth: true, ...retryOptions });
    const answer = s.readResponse(bookingsSchema, response.data, (err) => handleError({ err }));
    const merchantIds = new Set(answer.dining?.map(({ merchantId }) => merchantId));
    const merchants = await Promise.all([...merchantIds].map((id) => fetchMerchant(fetcher, id)));
    const specific = toSpecificBookings(
      answer,
      merchants.filter((merchant) => merchant !== undefined),
    );
    return { bookings: mapSpecificToGenericBookings(specific) };
  } catch (error) {
    return rejectWithValue(format(error));
  }
});
