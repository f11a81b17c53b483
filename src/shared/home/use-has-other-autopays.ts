import { findAutopaymentsByUser } from '@core/features/autopay/requests';
import { isAutopaySetUp, selectAutopayList } from '@core/features/autopay/selectors';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useSelector } from 'react-redux';

/** Whether another home has an autopay, such as one that the member has moved out of. */
export function useHasOtherAutopays() {
  const dispatch = useAppDispatch();
  const unitUuid = useSelector(selectUnitUuid);
  const { data = [] } = useSelector(selectAutopayList);
  useLoad(unitUuid, () => dispatch(findAutopaymentsByUser()));
  return data.some((config) => isAutopaySetUp(config) && config.unitUuid !== unitUuid);
}
