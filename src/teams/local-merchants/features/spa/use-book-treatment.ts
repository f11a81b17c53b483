import { spaApi } from '@core/features/spa/requests';
import type { SpaAppointment, SpaAppointmentRequest } from '@core/features/spa/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useCheckoutSubmission } from '../gym-sign-up/checkout/use-checkout-submission';
import { formatSpaDateTime } from './checkout';

const { endpoints } = spaApi;

/** Books and charges a treatment once, also when the response is lost. */
export function useBookTreatment(onBooked: (sent: SpaAppointmentRequest, appointment: SpaAppointment) => void) {
  const dispatch = useAppDispatch();
  return useCheckoutSubmission<SpaAppointmentRequest, SpaAppointment>(
    {
      name: 'spa-appointment',
      send: (order, { idempotencyKey }) =>
        dispatch(endpoints.createSpaAppointment.initiate({ ...order, idempotencyKey }, { track: false })).unwrap(),
      readAnswer: ({ status }) => (status === 'CONFIRMED' ? 'accepted' : 'refused'),
      lookUp: async ({ idempotencyKey }) =>
        (
          await dispatch(
            endpoints.findSpaAppointments.initiate({ idempotencyKey }, { forceRefetch: true, subscribe: false }),
          ).unwrap()
        )[0],
      describe: (order) => `${formatSpaDateTime(order)}, ${toCurrencyString(order.totalAmount)}`,
    },
    (sent, appointment) => {
      if (appointment) onBooked(sent, appointment);
    },
  );
}
