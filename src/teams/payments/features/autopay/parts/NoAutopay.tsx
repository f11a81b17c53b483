import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { EmptyState } from '@kit/screen/states';
import { useSelector } from 'react-redux';

/** A mortgage, or a home that is paid in another way, has an autopay of its own on the Rent tab. */
export function useAutopaySetup() {
  const { navigateTo } = useZelkNavigation();
  const { isMortgage, inNetwork, propertyManagerPaymentMethod } = useSelector(selectResidentUnit) ?? {};
  const isCheck = inNetwork === false && propertyManagerPaymentMethod === 'PHYSICAL_CHECK';
  return {
    hasRentAutopay: !isMortgage && (inNetwork !== false || isCheck),
    openSetup: () => navigateTo(isCheck ? 'CheckAutoPay' : 'AutopaySetup'),
  };
}

interface Props {
  title: string;
  text: string;
}

/** What a member without an autopay for their rent reads. Their home may have one of another kind. */
export function NoAutopay(texts: Props) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { hasRentAutopay, openSetup } = useAutopaySetup();
  // A link may be about the home that the member has chosen on another device.
  useLoad(!hasRentAutopay, () => dispatch(getCurrentUnitAndDetails()));
  if (!hasRentAutopay) {
    return (
      <EmptyState
        icon="house-simple-regular"
        title="Go to the Rent tab"
        text="It shows how you can pay for this home, and whether autopay is on."
        action={{ label: 'Go to Rent', onPress: () => navigateTo('RentHome') }}
      />
    );
  }
  return (
    <EmptyState {...texts} icon="calendar-check-regular" action={{ label: 'Set up autopay', onPress: openSetup }} />
  );
}
