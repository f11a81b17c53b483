import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { convertPointsToDollars } from '@core/features/loyalty/conversion';
import type { ConversionRequest } from '@core/features/loyalty/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { asDollars, asPoints, type Dollars, type Points } from '@core/services/format/money';
import { useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { readPointsValue } from './rules';

export interface ConvertedPoints {
  availablePoints: Points;
  hasBonus: boolean;
  multiplier: number;
  creditValue: Dollars;
  availableCredit: Dollars;
  availableDiscount: Dollars;
}

interface ConversionState {
  isLoading: boolean;
  error?: ZelkErrorDetails;
  data?: ConvertedPoints;
}

/** Converts points when asked to. The state is that of the newest conversion, whichever answers last. */
export function useLazyPointsToCash({ useCase, partnerId }: { useCase: string; partnerId?: string }) {
  const store = useStore<RootState>();
  const dispatch = useAppDispatch();
  const newest = useRef(0);
  const [state, setState] = useState<ConversionState>({ isLoading: false });

  async function convert(points: number): Promise<ConvertedPoints> {
    if (!isAuthenticatedSelector(store.getState())) throw format(new Error('Authentication required'));
    newest.current += 1;
    const own = newest.current;
    const settle = (outcome: Partial<ConversionState>) => {
      if (newest.current === own) setState((last) => ({ ...last, isLoading: false, ...outcome }));
    };

    setState(({ data }) => ({ data, isLoading: true }));
    try {
      const question: ConversionRequest = { useCase, pointAmount: points, partnerId };
      const value = readPointsValue(await dispatch(convertPointsToDollars(question)).unwrap());
      const data = {
        ...value,
        availablePoints: asPoints(points),
        creditValue: asDollars(value.creditValue),
        availableCredit: asDollars(value.availableCredit),
        availableDiscount: asDollars(value.availableDiscount),
      };
      settle({ data });
      return data;
    } catch (failure) {
      const error = format(failure);
      // The last value was priced for another number of points.
      settle({ error, data: undefined });
      throw error;
    }
  }

  return [convert, state] as const;
}
