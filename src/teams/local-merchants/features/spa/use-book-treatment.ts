import { refreshAfterTreatment, spaApi } from '@core/features/spa/requests';
import type { SpaAppointment, SpaAppointmentRequest } from '@core/features/spa/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import type { LookUpOptions } from '@core/services/submission/types';
import { useCheckoutSubmission } from '@core/services/submission/use-checkout-submission';
import { formatSpaDateTime } from './checkout';

const { endpoints } = spaApi;
export const SPA_APPOINTMENT = 'spa-appointment';

/** Finds out what became of a booking whose response was lost. */
export function useTreatmentLookUp(): Required<
  Pick<LookUpOptions<Partial<SpaAppointment>>, 'name' | 'readAnswer' | 'lookUp' | 'onAccepted'>
> {
  const dispatch = useAppDispatch();
  return {
    name: SPA_APPOINTMENT,
    readAnswer: ({ status }) => (status === 'CANCELED' ? 'canceled' : 'accepted'),
    lookUp: async ({ idempotencyKey }) =>
      getOnlyRecord(
        await dispatch(
          endpoints.findSpaAppointments.initiate({ idempotencyKey }, { forceRefetch: true, subscribe: false }),
        ).unwrap(),
      ),
    onAccepted: (_, found) => found && dispatch(refreshAfterTreatment()),
  };
}

/** Books and charges a treatment once, also when the response is lost. */
export function useBookTreatment(
  onBooked: (sent: SpaAppointmentRequest, appointment: Partial<SpaAppointment> | undefined) => void,
) {
  const dispatch = useAppDispatch();
  return useCheckoutSubmission<SpaAppointmentRequest, Partial<SpaAppointment>>(
    {
      ...useTreatmentLookUp(),
      send: (order, { idempotencyKey }) =>
        dispatch(endpoints.createSpaAppointment.initiate({ ...order, idempotencyKey }, { track: false })).unwrap(),
      describe: (order) => `${formatSpaDateTime(order)}, ${toCurrencyString(order.totalAmount)}`,
    },
    onBooked,
  );
}
