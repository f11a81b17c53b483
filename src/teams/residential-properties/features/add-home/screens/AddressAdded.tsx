import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { formatHome } from '@core/features/residence/address';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';
import { useSelector } from 'react-redux';

export default function AddressAddedScreen() {
  const { navigateTo } = useZelkNavigation();
  const home = useSelector(selectResidentUnit);
  return (
    <ResultPage
      testID="address-added"
      status="success"
      icon="house-line-fill"
      title="Welcome home"
      text={`${formatHome(home?.lineOne, home?.name) || 'Your home'} is now connected to your account.`}
      onDone={() => navigateTo('RentHome', { deepLinkTabId: TabIds.PAY_RENT })}
    />
  );
}
