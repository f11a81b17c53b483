import { useVisitsAt } from '@app/teams/qzt/parts/use-visits-at';
import { VisitStatusToCopy } from '@core/features/dining/types';
import { describeVisit } from '@core/features/dining/visit-texts';
import type { MerchantEntity } from '@core/features/merchants/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import type { ReactNode } from 'react';
import { describeOpenVisit, isOpen } from './open-visits';

interface Props {
  merchant: MerchantEntity;
  /** Shown without an open check or a reservation. */
  otherwise: ReactNode;
}

/** On a restaurant's page: the way to the member's open checks there, or when they are expected. */
export default function OpenCheckCard({ merchant, otherwise }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { visits, reservations } = useVisitsAt(merchant.id);
  const now = useTimestamp({ every: MINUTE_MS });
  // A member may have a tab at the bar and a table, or be back for dinner.
  const open = visits.filter(isOpen);
  if (open.length + reservations.length === 0) return otherwise;
  return (
    <RowGroup>
      {open.map((found) => (
        <LinkRow
          key={found.visit.id}
          icon="receipt-regular"
          title="You’re here now"
          note={describeOpenVisit(found)}
          onPress={() => navigateTo('DiningCheckoutStack', { visitId: found.visit.id })}
        />
      ))}
      {reservations.map((reservation) => (
        <ItemRow
          key={reservation.id}
          icon="calendar-regular"
          title={VisitStatusToCopy[reservation.status]}
          note={describeVisit(reservation, now)}
        />
      ))}
    </RowGroup>
  );
}
