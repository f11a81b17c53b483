import {
  isLivblePayment,
  isLivbleWidgetVisibleForStatus,
  shouldShowLivbleWidgetForUnit,
} from '@core/features/payment-history/pay-over-time';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import { useSelector } from 'react-redux';
import { selectLease, useLivbleAccount } from '../../pay-over-time/eligibility';
import { LivbleServicingBlock } from '../../pay-over-time/livble/LivbleServicingBlock';
import { usePaymentsQuery } from '../use-payments-query';

/** The plan behind a Livble payment. Livble services one plan at a time, so older payments show none. */
export function Installments({ payment }: { payment: PaymentHistoryItem }) {
  const latest = usePaymentsQuery().currentData?.find(isLivblePayment);
  const plan = useLivbleAccount().data?.livbleServicingDetails;
  const unitId = useSelector(selectLease)?.unitId;
  // After a link or a reload, nothing has loaded the home yet.
  useLoadedHome();
  const isCurrent = latest?.id === payment.id && isLivbleWidgetVisibleForStatus(payment.status);
  return isCurrent && shouldShowLivbleWidgetForUnit(plan, unitId) ? <LivbleServicingBlock /> : null;
}
