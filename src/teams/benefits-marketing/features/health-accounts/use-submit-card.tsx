/*
 * Submits the card fields held by the vault and links the result as the member's health card.
 * `submitHsaFsaCard` checks the form and runs `link` as a task; `link` notes the health cards
 * already known, sends the card, and on an error looks whether it was added all the same. If so,
 * or if nothing failed, the consent for automatic claims follows, then the toast and `onLinked`.
 * Otherwise the reason goes into `refusal` and a toast, and the form stays. The reads before and
 * after sending have to keep their order, since the new card is found by comparing them.
 */
import { cardErrorText } from '@app/shared/card-entry/card-errors';
import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { useFindAddedCard } from '@app/shared/card-entry/use-find-added-card';
import { useTask } from '@app/shared/tasks/use-task';
import { useCreateAutoClaimSubmissionConsentMutation } from '@core/features/pharmacy/requests';
import { isHealthCard } from '@core/features/wallet/constraints';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { handleError } from '@core/services/errors/handle-error';
import { isHttpFailure, serviceError } from '@core/services/errors/http-failure';
import { SvcTypes } from '@core/services-query/svc';
import { CheckmarkIcon } from '@kit/controls/older/CheckmarkIcon';
import { WarningIcon } from '@kit/icons/fixed-drawings';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import type { VaultCollector } from '@platform/card-vault/types';
import { useState } from 'react';
import { showNoConsent } from './use-auto-claim-submit';

interface CardForm {
  /** Every field of the vault has what it needs. */
  isValid: boolean;
  /** None when no vault is configured or it can't start. */
  collector?: VaultCollector;
  countryCode: string;
  /** The member wants instant claims to be filed on the new card by themselves. */
  wantsAutomaticClaims: boolean;
  /**
   * Called once the card is linked, even if the consent for automatic claims couldn't be given.
   */
  onLinked: () => void;
}

/** A refusal that gives no reason is reported by its status. */
function describeRefusal(failure: unknown): unknown {
  const status = isHttpFailure(failure) ? failure.response?.status : undefined;
  const { code = 'SUBMISSION_ERROR', message } = serviceError(failure) ?? {};
  // A failure without a status, such as a lost connection, or one with its own message passes
  // through unchanged. A bare 502 becomes an object with the code `SUBMISSION_ERROR` and a message
  // that names the status.
  if (status === undefined || message) return failure;
  return { code, status, message: `VGS submission failed with status ${status}` };
}

async function sendCard(collector: VaultCollector | undefined, countryCode: string) {
  // `link` catches this like a refusal by the service, so the member gets a reason instead of a
  // press without effect.
  if (!collector) throw new Error('VGS collector not initialized');
  await submitThroughVault(collector, {
    path: '/payment/third-party-card',
    headers: { 'Content-Type': 'application/json' },
    extraData: { countryCode, isHsaFsaCard: true, enableMastercardVerification: false },
  }).catch((failure: unknown) => {
    throw describeRefusal(failure);
  });
}

/** Links the HSA/FSA card that stands in the vault's fields. */
export function useSubmitHsaFsaCard(form: CardForm) {
  const { isValid, collector, countryCode, wantsAutomaticClaims, onLinked } = form;
  const { contentNegative, contentPositive } = useZelkTheme();
  const { refetchZelkWallet } = useWallet();
  const findAddedCard = useFindAddedCard();
  const [createConsent] = useCreateAutoClaimSubmissionConsentMutation();
  const linking = useTask();
  const [refusal, setRefusal] = useState<string>();

  const showFailure = (title: string, duration: number) =>
    showToast({
      title,
      type: 'negative',
      animationType: 'TOP',
      duration,
      icon: <WarningIcon type="triangle" width={20} height={20} color={contentNegative} />,
    });

  // Undefined means that the wallet couldn't be read, which differs from an empty list: that one
  // says there are no health cards yet.
  async function readHealthCardIds(): Promise<number[] | undefined> {
    const { data: wallet } = await refetchZelkWallet();
    return wallet?.creditCards.filter(isHealthCard).map(({ id }) => id);
  }

  /** Only a card that this submission has added gets the consent: none while the earlier ones are unknown. */
  async function consentForNewCard(knownIds: number[] | undefined) {
    // Read before the check of `wantsAutomaticClaims`, so the wallet is refetched after each
    // linked card, whether or not a consent follows.
    const ids = await readHealthCardIds();
    // With known ids [1] and ids [1, 7, 8] this gives 7. An empty `knownIds` is still truthy, so a
    // member's first card is found too.
    const added = knownIds && ids?.find((id) => !knownIds.includes(id));
    if (!wantsAutomaticClaims) return;
    // The consent request below isn't awaited; its failure ends in the same notice and doesn't
    // hold up the linking.
    if (added === undefined) showNoConsent();
    else createConsent({ type: 'instant', hsaFsaCardId: added }).unwrap().catch(showNoConsent);
  }

  async function link() {
    trackEvent('User attempting to link third party hsa/fsa card');
    // Has to happen before the card is sent, or the new card would count as known and get no
    // consent. Skipped when no consent is wanted.
    const knownIds = wantsAutomaticClaims ? await readHealthCardIds() : undefined;
    try {
      await sendCard(collector, countryCode);
    } catch (err) {
      // Reported before the search for the card, so a lost response is recorded even if the card
      // turns out to be linked.
      handleError({ err, tags: { operationId: 'submitCardData', svc: SvcTypes.PAYMENT } });
      if (!(await findAddedCard(err))) {
        const reason = cardErrorText(err);
        setRefusal(reason);
        showFailure(reason, 5000);
        return;
      }
    }
    await consentForNewCard(knownIds);
    showToast({
      title: 'Your FSA/HSA card has been added',
      type: 'positive',
      animationType: 'TOP',
      duration: 5000,
      icon: <CheckmarkIcon outlined width={20} height={20} color={contentPositive} />,
    });
    onLinked();
  }

  async function submitHsaFsaCard() {
    // Cleared before the validity check, so an old reason doesn't stay beside the toast about
    // incomplete fields.
    setRefusal(undefined);
    if (!isValid) {
      showFailure('Please fill in all card details correctly.', 3000);
      return;
    }
    await linking.run(link);
  }
  return {
    submitHsaFsaCard,
    isLoading: linking.isRunning,
    /** Why the card wasn’t linked, until the next press. */
    refusal,
  };
}
