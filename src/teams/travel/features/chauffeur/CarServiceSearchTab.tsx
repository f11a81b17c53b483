import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { UnfinishedBooking } from '../travel-checkout/parts/UnfinishedBooking';
import { toCarCheckoutParams, useSignInGate } from '../travel-search/search-routing';
import { CarServiceSearchForm } from './parts/CarServiceSearchForm';
import { useChauffeurLookUp } from './use-book-chauffeur';

/** The chauffeur search of the Travel tab. Rides are priced for members, so a guest signs in first. */
export function CarServiceSearchTab() {
  const { moveOnTo } = useZelkNavigation();
  return (
    <>
      {/* Whoever goes back from a lost booking may look for another ride, which has a passenger of its own. */}
      <UnfinishedBooking submission={useChauffeurLookUp()} noun="ride" />
      <CarServiceSearchForm
        onBeforeSearch={useSignInGate()}
        onSearch={(search) => moveOnTo('BlacklaneCheckout', toCarCheckoutParams(search))}
      />
    </>
  );
}
