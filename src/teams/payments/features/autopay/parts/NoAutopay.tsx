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
  const home = useSelector(selectResidentUnit);
  const isCheck = home?.inNetwork === false && home.propertyManagerPaymentMethod === 'PHYSICAL_CHECK';
  return {
    hasHome: home !== undefined,
    hasRentAutopay: home !== undefined && !home.isMortgage && (home.inNetwork !== false || isCheck),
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
  const { hasHome, hasRentAutopay, openSetup } = useAutopaySetup();
  // A link may be about the home that the member has chosen on another device.
  useLoad(!hasRentAutopay, () => dispatch(getCurrentUnitAndDetails()));
  if (!hasRentAutopay) {
    return (
      <EmptyState
        icon="house-simple-regular"
        title={hasHome ? 'Go to the Rent tab' : 'Choose your home first'}
        text={
          hasHome
            ? 'It shows how you can pay for this home, and whether autopay is on.'
            : 'You can choose or add it on the Rent tab.'
        }
        action={{ label: 'Go to Rent', onPress: () => navigateTo('RentHome') }}
      />
    );
  }
  return (
    <EmptyState {...texts} icon="calendar-check-regular" action={{ label: 'Set up autopay', onPress: openSetup }} />
  );
}
