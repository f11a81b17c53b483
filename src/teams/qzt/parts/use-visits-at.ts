import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { type DiningVisitRecord, VisitStatus } from '@core/features/dining/types';
import { useSelector } from 'react-redux';

/** The member's visits to a restaurant, and among them the tables that they have reserved, the next one first. */
export function useVisitsAt(merchantId: string) {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  // Tables are booked on the partners' pages, outside the app, and the home feed keeps an older list.
  const { currentData } = useGetDiningVisitsQuery(undefined, {
    skip: !isAuthenticated,
    refetchOnFocus: true,
    refetchOnMountOrArgChange: 30,
  });
  const visits = currentData?.visits.filter(({ visit }) => visit.merchantId === merchantId) ?? [];
  const reservations: DiningVisitRecord[] = visits
    .flatMap(({ visit }) => (visit.status === VisitStatus.PreArrival ? visit : []))
    .sort((a, b) => (a.startsAt ?? '').localeCompare(b.startsAt ?? ''));
  return { visits, reservations };
}
