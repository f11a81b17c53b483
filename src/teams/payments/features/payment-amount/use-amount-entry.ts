import { setOriginalPaymentAmount } from '@core/features/pay-rent/state';
import { inNetworkSelector } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { asCents, asDollars } from '@core/services/format/money';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { type AfterAmount, type AmountEntry, confirmAmount, typedCentsToDollars } from './rules';
import { useAmountLimits } from './use-amount-limits';
import { useChangeAmount } from './use-change-amount';

type NextPlace = Extract<AfterAmount, { goTo: unknown }>['goTo'];

/** The rent amount that a member types. `confirm` stores it and says where to go, or leaves the reason in `error`. */
export function useAmountEntry({
  isPropertyManagerSetUp = false,
  isEditing = false,
}: Partial<Omit<AmountEntry, 'isInNetwork'>> = {}) {
  const dispatch = useAppDispatch();
  const isInNetwork = useSelector(inNetworkSelector);
  const limits = useAmountLimits();
  const changeAmount = useChangeAmount();
  const [error, setError] = useState<string>();

  return {
    error,
    clearError: () => setError(undefined),
    confirm(typedCents: number): NextPlace | undefined {
      const amount = typedCentsToDollars(typedCents);
      const next = confirmAmount(amount, limits, { isInNetwork, isPropertyManagerSetUp, isEditing });
      if ('error' in next) {
        setError(next.error);
        return undefined;
      }
      setError(undefined);
      changeAmount(asCents(typedCents));
      dispatch(setOriginalPaymentAmount(asDollars(amount)));
      return next.goTo;
    },
  };
}
