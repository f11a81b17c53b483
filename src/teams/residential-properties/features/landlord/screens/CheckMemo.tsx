import { MemoPage } from '@app/shared/payee/MemoPage';
import { updateCheckMemo } from '@app/shared/payee/requests';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { selectLandlordForm, selectResidentUnit } from '@core/features/residence/selectors';
import { updateAddressForm } from '@core/features/residence/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSelector } from 'react-redux';

export default function CheckMemoScreen({ route }: ScreenProps<'CheckMemo'>) {
  const isEditing = route.params?.isEditing;
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const goBack = useLateGoBack();
  const home = useSelector(selectResidentUnit);
  const draft = useSelector(selectLandlordForm);

  const keep = (memo: string) => dispatch(updateAddressForm({ propertyManagerCheckMemo: memo }));

  async function save(memo: string) {
    void trackEvent(isEditing ? 'Edit check memo' : 'Add check memo');
    if (!isEditing) {
      keep(memo);
      navigateTo('AddressForm');
      return undefined;
    }
    const result = await dispatch(updateCheckMemo({ propertyManagerCheckMemo: memo }));
    if (!updateCheckMemo.fulfilled.match(result)) return result.payload;
    goBack();
    return undefined;
  }

  return (
    <MemoPage
      payee={isEditing ? home?.landlord?.name : draft.propertyManagerName}
      initialMemo={isEditing ? home?.landlord?.checkMemo : draft.propertyManagerCheckMemo}
      submitLabel={isEditing ? 'Save' : 'Continue'}
      onSubmit={save}
      onBack={isEditing ? undefined : keep}
    />
  );
}
