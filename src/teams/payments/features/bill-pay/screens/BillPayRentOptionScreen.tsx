import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CoreImage } from '@kit/images/CoreImage';
import { showErrorBanner } from '@kit/toasts/banners';
import { StyleSheet } from 'react-native';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { CARDHOLDER_NOTICES } from '../../../parts/zelk-card-needed';
import { useSavedPayee } from '../../bill-pay-check/use-payee-steps';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useBillPayFeatureFlag } from '../../bill-pay-portal/use-connection';
import { useBillpayDrillInAssets } from '../../bill-pay-portal/use-validate-source';
import { useLinkedVenmo } from '../../venmo/use-linked-venmo';
import { BillPayOptionList } from '../parts/BillPayMethodOption';
import { type BillPayOption, useBillPayOptionSelection } from '../use-option-selection';

function BillPayRentOptionScreen() {
  const { navigateTo, moveOnTo } = useZelkNavigation();
  const { selectedOption, setSelectedOption, validateZelkCard, lacksZelkCard } = useBillPayOptionSelection();
  const { isMutating, isPaymentMethodAvailable, addPaymentMethod } = useCurrentPaymentHome();
  const portal = useBillPayFeatureFlag();
  const { billpayCheckQrCode, billpayVenmoLink } = useBillpayDrillInAssets();
  const venmo = useLinkedVenmo();
  const { loadingWallet } = useWallet();
  const hasMailingAddress = Boolean(useSavedPayee()?.address.lineOne);

  const next: Record<BillPayOption, () => unknown> = {
    async VENMO() {
      if (!validateZelkCard(CARDHOLDER_NOTICES.VENMO)) return;
      if (venmo.account === undefined) {
        void venmo.refetch();
        return showErrorBanner('We couldn’t check your Venmo account. Please try again.');
      }
      if (!venmo.account) return navigateTo('LinkVenmoAccount', { source: 'checkout' });
      // The payment can go ahead even if the home doesn't get its tab.
      if (!isPaymentMethodAvailable('VENMO')) await addPaymentMethod('VENMO').catch(() => {});
      moveOnTo('SelectVenmoRecipient');
    },
    CHECK() {
      if (!validateZelkCard(CARDHOLDER_NOTICES.CHECK)) return;
      navigateTo(hasMailingAddress ? 'BillPayCheckConfirmation' : 'BillPayCheckPayable');
    },
    PROPERTY() {
      if (portal.isEligibilityUnknown) {
        void portal.refetch();
        return showErrorBanner('We couldn’t check your property’s payment site. Please try again.');
      }
      if (portal.isUserEligibleForBillPayAI) navigateTo('BillPayPropertySelect');
      else navigateTo('PaymentSelector', { flow: 'rent-vaccount' });
    },
  };

  const pictures = { CHECK: billpayCheckQrCode, VENMO: billpayVenmoLink, PROPERTY: undefined };
  const picture = selectedOption && pictures[selectedOption]?.responsiveImage;
  const isBusy = isMutating || (selectedOption !== undefined && (loadingWallet || portal.isLoading || venmo.isLoading));
  const forCardholders = (note: string) => (lacksZelkCard ? 'Requires a Zelk Card' : note);
  return (
    <BillPayScreenView
      testID="bill-pay-rent-option"
      heading="How do you pay today?"
      description="Keep paying your landlord or association the same way, now through Zelk."
      action={{
        content: 'Continue',
        offReason: !selectedOption && 'Choose a way to pay',
        isLoading: isBusy,
        onPress: () => void (selectedOption && !isBusy && next[selectedOption]()),
      }}
    >
      <BillPayOptionList<BillPayOption>
        label="Way to pay"
        selectedOption={selectedOption}
        onSelect={setSelectedOption}
        options={[
          {
            option: 'PROPERTY',
            iconName: 'apartment-building-regular',
            label: 'Online portal',
            note: 'Your property’s payment site',
          },
          { option: 'VENMO', iconName: 'logo-venmo-regular', label: 'Venmo', note: forCardholders('Sent right away') },
          {
            option: 'CHECK',
            iconName: 'envelope-regular',
            label: 'Paper check',
            note: forCardholders('We print it and mail it for you'),
          },
        ]}
      />
      {picture && <CoreImage source={{ uri: picture.src }} alt={picture.alt} style={styles.picture} />}
    </BillPayScreenView>
  );
}

const styles = StyleSheet.create({ picture: { width: '100%', height: 150, borderRadius: 16 } });

export default withBillPayHome(BillPayRentOptionScreen);
