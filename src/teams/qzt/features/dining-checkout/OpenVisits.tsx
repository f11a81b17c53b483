/*
 * Reads the member's visits, keeps the open ones that haven't been dismissed and hands them to the
 * banner as plain rows. Pressing a row opens the checkout of that visit.
 */
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useState } from 'react';
import { describeOpenVisit, isOpen } from './open-visits';
import { HouseAccountVisitsBanner } from './parts/HouseAccountVisitsBanner';

/** For the home feed: the member's open checks, until they close the banner. */
export default function OpenVisits() {
  const { navigateTo } = useZelkNavigation();
  const { currentData } = useGetDiningVisitsQuery();
  // Ids rather than a flag, so a visit that opens after the banner was closed still shows. They
  // last only as long as this component is mounted.
  const [dismissed, setDismissed] = useState<string[]>([]);
  const open = (currentData?.visits ?? []).filter((found) => isOpen(found) && !dismissed.includes(found.visit.id));
  return (
    <HouseAccountVisitsBanner
      visits={open.map((found) => ({
        id: found.visit.id,
        placeName: found.visit.merchantName,
        note: describeOpenVisit(found),
      }))}
      onOpen={(visitId) => navigateTo('DiningCheckoutStack', { visitId })}
      onDismiss={() => setDismissed([...dismissed, ...open.map(({ visit }) => visit.id)])}
    />
  );
}
