import { PayeePage } from '@app/shared/payee/PayeePage';
import { updatePM } from '@app/shared/payee/requests';
import { selectLandlordForm, selectResidentUnit } from '@core/features/residence/selectors';
import { updateAddressForm } from '@core/features/residence/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSelector } from 'react-redux';

export default function PaymentPayableScreen({ route }: ScreenProps<'PaymentPayable'>) {
  const { isEditing, onSave } = route.params ?? {};
  const dispatch = useAppDispatch();
  const { navigateTo, goBack } = useZelkNavigation();
  const saved = useSelector(selectResidentUnit)?.landlord;
  const draft = useSelector(selectLandlordForm);

  function save(name: string) {
    if (onSave) return onSave(name);
    const change = { propertyManagerName: name.trim() };
    if (!isEditing) {
      dispatch(updateAddressForm(change));
      return navigateTo('CheckMemo');
    }
    void dispatch(updatePM(change));
    void trackEvent('Edit payable to', { name });
    goBack();
  }

  return (
    <PayeePage
      initialName={isEditing ? saved?.name : draft.propertyManagerName}
      submitLabel={isEditing ? 'Save' : 'Continue'}
      onSubmit={save}
    />
  );
}
