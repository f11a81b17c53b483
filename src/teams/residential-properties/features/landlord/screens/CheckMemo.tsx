import { selectLandlordForm, selectResidentUnit } from '@core/features/residence/selectors';
import { updateAddressForm } from '@core/features/residence/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ChipAssist } from '@kit/controls/chips/ChipAssist';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import * as z from '@platform/validation/zod.ahead';
import { useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { CheckMemoSvg } from '../parts/check-drawings';
import { LandlordSheets } from '../parts/LandlordSheets';
import { updateCheckMemo } from '../requests';

const MAX_MEMO_LENGTH = 40;

const schema = z.object({ memo: z.string().trim() });

export default function CheckMemoScreen({ route }: ScreenProps<'CheckMemo'>) {
  const isEditing = route.params?.isEditing;
  const dispatch = useAppDispatch();
  const { navigation, navigateTo, goBack } = useZelkNavigation();
  const home = useSelector(selectResidentUnit);
  const draft = useSelector(selectLandlordForm);
  const form = useZodForm({
    schema,
    defaultValues: { memo: (isEditing ? home?.landlord?.checkMemo : draft.propertyManagerCheckMemo) ?? '' },
    async onSubmit({ memo }) {
      void trackEvent(isEditing ? 'Edit check memo' : 'Add check memo');
      if (!isEditing) {
        dispatch(updateAddressForm({ propertyManagerCheckMemo: memo }));
        return navigateTo('AddressForm');
      }
      const result = await dispatch(updateCheckMemo(memo));
      if (updateCheckMemo.fulfilled.match(result) && navigation.isFocused()) goBack();
    },
  });
  const memo = useWatch({ control: form.control, name: 'memo' });
  const suggestion = ['Rent,', home?.lineOne, home?.name].filter(Boolean).join(' ').slice(0, MAX_MEMO_LENGTH);
  return (
    <Page
      testID="check-memo"
      heading="Add a memo"
      description="It helps your landlord match the check to your home."
      footer={<SubmitButton form={form} content={isEditing ? 'Save' : 'Continue'} />}
    >
      <FormTextField form={form} name="memo" label="Memo (optional)" maxLength={MAX_MEMO_LENGTH} />
      {home?.lineOne && (
        <ChipAssist
          content="Use my address"
          style={{ alignSelf: 'flex-start' }}
          onPress={() => form.setValue('memo', suggestion)}
        />
      )}
      <CheckMemoSvg payee={isEditing ? home?.landlord?.name : draft.propertyManagerName} memo={memo} />
      <LandlordSheets onRetry={form.submit} />
    </Page>
  );
}
