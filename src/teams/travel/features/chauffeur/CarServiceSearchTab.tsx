import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toCarCheckoutParams, useSignInGate } from '../travel-search/search-routing';
import { CarServiceSearchForm } from './parts/CarServiceSearchForm';

/** The chauffeur search of the Travel tab. Rides are priced for members, so a guest signs in first. */
export function CarServiceSearchTab() {
  const { moveOnTo } = useZelkNavigation();
  return (
    <CarServiceSearchForm
      onBeforeSearch={useSignInGate()}
      onSearch={(search) => moveOnTo('BlacklaneCheckout', toCarCheckoutParams(search))}
    />
  );
}
