import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';
import { useSelector } from 'react-redux';

export default function AddressAddedScreen() {
  const { navigateTo } = useZelkNavigation();
  const home = useSelector(selectResidentUnit);
  const address = [home?.lineOne, home?.name].filter(Boolean).join(', ');
  return (
    <ResultPage
      testID="address-added"
      status="success"
      icon="house-line-fill"
      title="Welcome home"
      text={`${address || 'Your home'} is now connected to your account.`}
      onDone={() => navigateTo('RentHome', { deepLinkTabId: TabIds.PAY_RENT })}
    />
  );
}
