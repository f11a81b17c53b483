import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { trackVenmoError } from '@app/shared/wallet/venmo-events';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { VenmoEvents, VenmoScreens } from '@core/constants/analytics-events/payments-housing-events';
import { useVenmoPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { StackActions } from '@react-navigation/native';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { NoRecipient, VenmoAvatar } from '../parts/recipients';
import { useCreateVenmoRecipientMutation } from '../requests';
import type { NewRecipient } from '../rules';

const NOT_SAVED = 'We couldn’t save this recipient. Please try again.';

function ConfirmVenmoRecipientScreen() {
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const { metadata, setMetadata } = useVenmoPaymentForm();
  const [createRecipient, { isLoading, error: refusal }] = useCreateVenmoRecipientMutation();
  const { newRecipient } = metadata;
  if (!newRecipient) return <NoRecipient />;

  async function confirm(recipient: NewRecipient) {
    const { data, error } = await createRecipient(recipient);
    if (error) {
      trackVenmoError(VenmoEvents.VENMO_RECIPIENT_CREATE_FAILED, VenmoScreens.VENMO_CONFIRM_RECIPIENT);
      return showErrorBanner(getErrorMessage(error, NOT_SAVED));
    }
    // Whoever has left may have begun another payment, and without an answer the id is unknown: the list has the recipient.
    if (!data || !navigation.isFocused()) {
      return showReceipt('Your Venmo recipient is saved', () =>
        navigation.dispatch(StackActions.popTo('SelectVenmoRecipient')),
      );
    }
    setMetadata({ selectedRecipient: data });
    navigation.dispatch(StackActions.replace('VenmoEnterAmount'));
  }

  return (
    <Page
      testID="venmo-confirm-recipient"
      heading="Is this who you’re paying?"
      footer={
        <>
          <ErrorText isTriedAgain={isLoading}>{refusal && getErrorMessage(refusal, NOT_SAVED)}</ErrorText>
          <Button
            content="Yes, continue"
            size="large"
            behavior="fill"
            isLoading={isLoading}
            onPress={() => void confirm(newRecipient)}
          />
        </>
      }
    >
      <Box alignItems="center" gap="between-xs" py="padding-5xl">
        <VenmoAvatar recipientName={newRecipient.recipientName} isVenmoRecipient size="large" />
        <Strong.Lg mask>{newRecipient.recipientName}</Strong.Lg>
        <Secondary.Md mask>{newRecipient.recipientValue}</Secondary.Md>
      </Box>
      <NotificationBanner
        leftIconName="information-fill"
        description="Double-check these details. A Venmo payment can’t be taken back once it’s sent."
      />
    </Page>
  );
}

export default withBillPayHome(ConfirmVenmoRecipientScreen);
