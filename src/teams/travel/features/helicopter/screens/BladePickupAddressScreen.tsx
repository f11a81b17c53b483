import { useFormDraft } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Page } from '@kit/screen/Page';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { useSelector } from 'react-redux';
import { addressEntered, selectBladeForm } from '../state';

/** Where the car to or from the heliport stops. */
export default function BladePickupAddressScreen({ route }: ScreenProps<'BladePickupAddress'>) {
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  const { address, addressRoute = '' } = useSelector(selectBladeForm);
  // What was typed stays when the member goes back without saving it.
  const typed = useFormDraft<{ text: string }>(`${CheckoutBookingTypes.BLADE}:address:${addressRoute}`);
  const text = typed.draft?.text ?? address;
  const entered = text.trim();

  function save() {
    typed.clear();
    dispatch(addressEntered({ flightId: route.params?.publishedFareId, address: entered }));
    goBack();
  }

  return (
    <Page
      title="Car address"
      testID="blade-pickup"
      footer={
        <Button
          content="Save address"
          size="large"
          behavior="fill"
          offReason={entered === '' && 'Enter an address'}
          onPress={save}
        />
      }
    >
      <TextEntry
        label="Address for your car"
        variant="simple"
        multiline
        numberOfLines={3}
        autoFocus
        autoComplete="street-address"
        maxLength={300}
        placeholder="Street, apartment, city and ZIP code"
        value={text}
        onChangeText={(value) => typed.save({ text: value })}
      />
    </Page>
  );
}
