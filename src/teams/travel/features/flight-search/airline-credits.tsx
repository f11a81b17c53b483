/*
 * Reads the member's airline credits, keeps those that isAvailableCredit accepts, and shares them
 * with a subtree through a context. The provider calls the reading hook and passes its result
 * down, so the components below it share one list, one id list and one map. While nobody is signed
 * in the query is skipped.
 */
import { useAuth } from '@core/features/auth/selectors';
import { type AirlineCredit, isAvailableCredit } from '@travel/flights/airline-credits';
import { createContext, type ReactNode, use } from 'react';
import { useGetAirlineCreditsQuery } from './requests';

/** The credits that the member can use. */
export function useAirlineCredits({ skip = false } = {}) {
  const { currentData, isLoading, isFetching, error, refetch } = useGetAirlineCreditsQuery(undefined, { skip });
  // Without data the list, the ids and the map are empty rather than undefined, so isLoading is
  // what tells waiting from having no credits.
  const availableCredits = (currentData ?? []).filter(isAvailableCredit);
  return {
    availableCredits,
    creditIds: availableCredits.map(({ creditId }) => creditId),
    creditsByIdMap: new Map(availableCredits.map((credit) => [credit.creditId, credit])),
    isLoading,
    isFetching,
    error,
    /** Asks again. Undefined unless the credits couldn't be read. */
    retry: error && !currentData ? refetch : undefined,
  };
}

interface AirlineCreditsValue {
  availableCredits: AirlineCredit[];
  creditIds: string[];
  creditsByIdMap: Map<string, AirlineCredit>;
  isLoading: boolean;
  isFetching: boolean;
}

const AirlineCreditsContext = createContext<AirlineCreditsValue | null>(null);

export function AirlineCreditsProvider({ children }: { children: ReactNode }) {
  const { isAuthenticated } = useAuth();
  const { availableCredits, creditIds, creditsByIdMap, isLoading, isFetching } = useAirlineCredits({
    skip: !isAuthenticated,
  });
  return (
    <AirlineCreditsContext value={{ availableCredits, creditIds, creditsByIdMap, isLoading, isFetching }}>
      {children}
    </AirlineCreditsContext>
  );
}

export function useAirlineCreditsContext(): AirlineCreditsValue {
  const value = use(AirlineCreditsContext);
  // Null means that no provider is above; a member without credits still gets a value object and
  // passes.
  if (!value) throw new Error('useAirlineCreditsContext must be used within an AirlineCreditsProvider');
  return value;
}
