import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';

export interface PointsWorth {
  label: string;
  dollars: number;
}

/** What a number of points is worth for each use, best first. A use that couldn't be priced is left out. */
export function usePointsWorth(pointAmount: number, creditName?: string) {
  const travel = useGetConversionRateQuery({ useCase: ConvertPointsUseCase.TRAVEL, pointAmount });
  const loans = useGetConversionRateQuery({ useCase: ConvertPointsUseCase.STUDENT_LOAN, pointAmount });
  const rent = useGetConversionRateQuery({ useCase: ConvertPointsUseCase.RENT_CREDIT, pointAmount });
  const queries = [travel, loans, rent];
  const uses: PointsWorth[] = [
    { label: 'Travel', dollars: travel.data?.pointsValue ?? 0 },
    { label: 'Student loans', dollars: loans.data?.pointsValue ?? 0 },
    ...(creditName ? [{ label: creditName, dollars: rent.data?.pointsValue ?? 0 }] : []),
  ];
  return {
    uses: uses.filter(({ dollars }) => dollars > 0).sort((a, b) => b.dollars - a.dollars),
    isLoading: queries.some(({ data, isFetching }) => isFetching && !data),
    refetch: () => Promise.all(queries.map((query) => query.refetch())),
  };
}
