import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { useAppDispatch } from '@core/features/store/hooks';
import { useUser } from '@core/features/user/use-user';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { getApiHosts } from '@core/services/config/hosts';
import { isAndroid } from '@core/services/config/platform-facts';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { handleError } from '@core/services/errors/handle-error';
import { showToast } from '@kit/toasts/show-toast';
import { showAlert } from '@platform/alert';
import { phoneWallet } from '@platform/phone-wallet';
import { type ProvisioningPayload, provisioningModule } from '@platform/wallet-provisioning';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { openPushProvisionMfaSheet } from './MFASheet';
import { provisioningApi } from './requests';
import { fetchProvisioningData } from './rules';

const APPLE_WALLET_LINK = 'shoebox://';

function showFailure(err: unknown) {
  handleError({ err, tags: { operationId: 'initiatePushProvisioning' } });
  const openWallet = () => void phoneWallet.add(APPLE_WALLET_LINK).catch(() => {});
  showAlert(
    'Whoops! Something went wrong',
    `Please try again later or open the ${isAndroid ? 'Google Pay' : 'Wallet'} app to manually add your Zelk Mastercard`,
    isAndroid
      ? [{ text: 'Okay' }]
      : [
          { text: 'Dismiss', isCancel: true },
          { text: 'Open Wallet', onPress: openWallet },
        ],
  );
}

export function useMobileWalletProvisioning({
  card,
  disableListeners = false,
}: {
  card?: ZelkCard;
  disableListeners?: boolean;
}) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { fullName } = useUser();
  const [requestStepUpToken] = provisioningApi.useRequestStepUpTokenMutation();
  const [isInWallet, setIsInWallet] = useState(false);

  async function start() {
    const { apiHost } = getApiHosts();
    const fingerprint = await getSeonFingerprint();
    if (!card) return;
    const { error } = await requestStepUpToken(fingerprint);
    // Once the member has left, nobody hears that they agreed to add the card.
    if (!navigation.isFocused()) return;
    if (checkIsSameErrorCode(error, 'VERIFICATION_REQUIRED')) return openPushProvisionMfaSheet();
    if (error) {
      const title = getErrorMessage(error, 'There was an error loading your card details. Please try again');
      return showToast({ title, type: 'negative', animationType: 'BOTTOM' });
    }
    void trackEvent(isAndroid ? 'Pressed Add to Google Pay' : 'Pressed Add to Apple Wallet');
    provisioningModule.startCardProvisioning({
      cardholderName: card.nameOnCard || fullName,
      primaryAccountSuffix: card.cardNumberLast4 || '0000',
      localizedDescription: 'Zelk Mastercard',
      authHeader: '',
      apiHost,
      cardUuid: card.cardId,
    });
  }

  const answerModule = useEffectEvent((payload: ProvisioningPayload) => {
    const walletType = isAndroid ? 'GOOGLE_PAY' : 'APPLE_PAY';
    getSeonFingerprint()
      .then((fingerprint) =>
        fetchProvisioningData({ ...payload, cardUuid: card?.cardId ?? '', fingerprint, walletType }, (request) =>
          // Untracked, so that the encrypted card isn't kept in the store.
          dispatch(provisioningApi.endpoints.provisionCardToMobileWallet.initiate(request, { track: false })).unwrap(),
        ),
      )
      .then(provisioningModule.completeProvisioningWithData, (error: unknown) =>
        provisioningModule.completeProvisioningWithError(
          // The service's refusal is no `Error`, and may say what the member can do, such as unfreeze the card.
          getErrorMessage(error, error instanceof Error ? error.message : 'Failed to provision card'),
        ),
      );
  });

  useEffect(() => {
    if (disableListeners) return undefined;
    const finish = (title: string) => () => {
      setIsInWallet(true);
      showToast({ title, type: 'positive' });
    };
    const added = finish('Your card was added to your wallet');
    const exists = finish('Your card is already in your wallet');
    const { addListener } = provisioningModule;
    const subscriptions = [
      addListener('requestProvisioningData', (payload) => answerModule(payload)),
      addListener('addToWalletSuccess', added),
      addListener('addedToGooglePay', added),
      addListener('cardAlreadyExists', exists),
      addListener('hideAddToWallet', () => setIsInWallet(true)),
      addListener('hideAddToGooglePay', () => setIsInWallet(true)),
      addListener('walletNotInitialized', () => showToast({ title: 'Set up Google Pay first, then try again.' })),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [disableListeners]);

  return { isInWallet, initiatePushProvisioning: () => start().catch(showFailure) };
}
