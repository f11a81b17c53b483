import { useSelector } from 'react-redux';
import { selectAddressComponents, selectAddressCoordinates, selectResidentUnit } from './selectors';

/** The current home for screens. Its address and coordinates are always objects, empty until they are known. */
export function useProperty() {
  const unit = useSelector(selectResidentUnit);
  return {
    inNetwork: unit?.inNetwork === true,
    isMortgage: unit?.isMortgage === true,
    isRental: unit?.isMortgage !== true,
    unitUuid: unit?.uuid,
    unitName: unit?.name,
    propertyName: unit?.propertyName,
    propertyMarketingName: unit?.propertyMarketingName,
    addressComponents: useSelector(selectAddressComponents),
    addressCoordinates: useSelector(selectAddressCoordinates),
  };
}
