import {
  isLivblePayment,
  isLivbleWidgetVisibleForStatus,
  shouldShowLivbleWidgetForUnit,
} from '@core/features/payment-history/pay-over-time';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { selectLease } from '../../pay-over-time/eligibility';
import { LivbleServicingBlock } from '../../pay-over-time/livble/LivbleServicingBlock';
import { useGetLivbleAccountQuery } from '../../pay-over-time/requests';
import { usePaymentsQuery } from '../use-payments-query';

/** The plan behind a Livble payment. Livble services one plan at a time, so older payments show none. */
export function Installments({ payment }: { payment: PaymentHistoryItem }) {
  const latest = usePaymentsQuery().currentData?.find(isLivblePayment);
  const plan = useGetLivbleAccountQuery().data?.livbleServicingDetails;
  const unitId = useSelector(selectLease)?.unitId;
  const dispatch = useAppDispatch();
  // After a link or a reload, nothing has loaded the home yet.
  useEffect(() => {
    if (!unitId) void dispatch(getCurrentUnitAndDetails());
  }, [dispatch, unitId]);
  const isCurrent = latest?.id === payment.id && isLivbleWidgetVisibleForStatus(payment.status);
  return isCurrent && shouldShowLivbleWidgetForUnit(plan, unitId) ? <LivbleServicingBlock /> : null;
}
