import { findAutopaymentsByUser } from '@core/features/autopay/requests';
import { isAutopaySetUp, selectAutopayList } from '@core/features/autopay/selectors';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { HeaderAction } from '@kit/screen/PageHeader';
import { useSelector } from 'react-redux';

/** For the header of a home's own autopay: leads to those of other homes, such as one that the member has moved out of. */
export function OtherAutopays() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const unitUuid = useSelector(selectUnitUuid);
  const { data = [] } = useSelector(selectAutopayList);
  useLoad(unitUuid, () => dispatch(findAutopaymentsByUser()));
  if (!data.some((config) => isAutopaySetUp(config) && config.unitUuid !== unitUuid)) return null;
  return (
    <HeaderAction>
      <ButtonLink content="See all" size="small" onPress={() => navigateTo('AutopayList')} />
    </HeaderAction>
  );
}
