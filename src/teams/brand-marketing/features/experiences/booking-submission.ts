import { forgetZelkCash } from '@core/features/checkout/KeptCashProvider';
import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { experiencesApi } from '@core/features/experiences/requests';
import type { ExperienceBooking } from '@core/features/experiences/types';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { findByKey } from '@core/services/submission/find-by-key';
import type { LookUpOptions } from '@core/services/submission/types';

/** Finds out what became of a booking whose response was lost. */
export function useBookingLookUp(experienceId: string): LookUpOptions<ExperienceBooking | undefined> {
  const dispatch = useAppDispatch();
  const { getExperienceBookings } = experiencesApi.endpoints;
  return {
    name: `experience-booking:${experienceId}`,
    readAnswer: (booking) => (booking?.status === 'CANCELLED' ? 'canceled' : 'accepted'),
    async lookUp(attempt) {
      const request = getExperienceBookings.initiate(undefined, { forceRefetch: true, subscribe: false });
      const bookings = await dispatch(request).unwrap();
      return findByKey(
        bookings.filter((booking) => booking.experienceId === experienceId),
        attempt,
        ({ idempotencyKey, startsAt }) => ({ key: idempotencyKey, madeAt: startsAt }),
      );
    },
    onAccepted(booking) {
      // The next booking starts anew.
      dispatch(forgetZelkCash(experienceId));
      dispatch(clearFormDrafts(`${experienceId}:card`));
      // Until the bookings have been read again, the experience’s page would still offer the same spots to check out.
      if (booking) {
        const add = (bookings: ExperienceBooking[]) => [...bookings.filter(({ id }) => id !== booking.id), booking];
        dispatch(experiencesApi.util.updateQueryData('getExperienceBookings', undefined, add));
      }
      dispatch(experiencesApi.util.invalidateTags(['Experiences', ...REWARD_BALANCE_TAGS]));
    },
  };
}
