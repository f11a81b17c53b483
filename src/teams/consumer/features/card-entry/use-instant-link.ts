import { cardErrorText } from '@app/shared/card-entry/card-errors';
import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { useFindAddedCard } from '@app/shared/card-entry/use-find-added-card';
import { useInstantLinkCollector } from '@app/shared/card-entry/use-vgs-collector';
import { leadToWrongField, useVgsFieldValidation } from '@app/shared/card-entry/use-vgs-field-validation';
import { labelsOf } from '@app/shared/card-entry/vault-fields';
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { InstantLinkTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { getMethodName } from '@core/features/wallet/method-names';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { handleError } from '@core/services/errors/handle-error';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/show-toast';
import type { VaultCollector } from '@platform/card-vault/types';
import { useState } from 'react';
import { trackIfFirstCard } from './first-card';
import {
  LINK_ERRORS,
  type LinkOutcome,
  linkBody,
  readLinkAnswer,
  type VerificationField,
  vaultFieldsFor,
} from './instant-link';

const generalFailure: LinkOutcome = { kind: 'failed', message: LINK_ERRORS.GENERAL };

async function link(
  collector: VaultCollector,
  cardId: number,
  required: VerificationField[],
  findAddedCard: ReturnType<typeof useFindAddedCard>,
): Promise<LinkOutcome> {
  try {
    const answer = await submitThroughVault(collector, { path: '/wallet/link', body: linkBody(cardId, required) });
    return readLinkAnswer(answer, required);
  } catch (err) {
    handleError({ err, tags: { operationId: 'linkPrefetchedCards' } });
    if (await findAddedCard(err)) return { kind: 'linked' };
    return { kind: 'failed', message: cardErrorText(err, LINK_ERRORS.GENERAL) };
  }
}

/** Claims a card that the card networks know to be the member's: the security code, and whatever else is asked for. */
export function useInstantLink(card?: WalletCreditCard) {
  const { collector } = useInstantLinkCollector();
  const { creditCards, refetchZelkWallet } = useWallet();
  const [required, setRequired] = useState<VerificationField[]>([]);
  const fields = vaultFieldsFor(required);
  const { formState, isValid, updateFieldState } = useVgsFieldValidation(labelsOf(fields));
  const linking = useTask();
  const { navigation } = useZelkNavigation();
  const showRefusal = useRefusalNotice();
  const findAddedCard = useFindAddedCard();
  const [isChecked, setIsChecked] = useState(false);
  const invalid = fields.filter(({ name }) => !formState[name]?.isValid).map(({ label }) => label);
  const { error, setError, begin } = useCheckoutError(
    isValid ? undefined : `Following field(s) are invalid: ${invalid.join(', ')}`,
  );
  const [linkedCard, setLinkedCard] = useState<{ name: string; lastFour: string }>();

  function settle(outcome: LinkOutcome, linked: WalletCreditCard) {
    if (outcome.kind === 'failed') {
      showRefusal('Your card wasn’t linked', outcome.message);
      setError(outcome.message);
    }
    if (outcome.kind === 'asked') {
      showRefusal('Your card isn’t linked yet', 'We need a few more details. Link it from your wallet to finish.');
      setRequired((known) => [...new Set([...known, ...outcome.fields])]);
      setIsChecked(false);
    }
    if (outcome.kind !== 'linked') return;
    if (!navigation.isFocused())
      showToast({ title: `${getMethodName(linked)} is linked`, type: 'positive', animationType: 'TOP' });
    setLinkedCard({ name: getMethodName(linked), lastFour: linked.cardNumberLastFour });
    trackIfFirstCard(creditCards);
    void refetchZelkWallet();
  }

  return {
    collector,
    fields,
    formState,
    updateFieldState,
    isAskedForNumber: required.includes('CARD_NUMBER'),
    isLoading: linking.isRunning,
    isChecked,
    error,
    linkedCard,
    async linkCard() {
      if (!card || linking.isRunning) return;
      void trackEvent(InstantLinkTrackingEvents.LINK_CARD_CLICKED, {
        section: 'wallet-instant-link',
        metadata: { cardId: card.id, cardAlias: card.alias, cardBrand: card.brand },
      });
      setIsChecked(true);
      if (!begin()) return leadToWrongField(collector, formState);
      await linking.run(async () =>
        settle(collector ? await link(collector, card.id, required, findAddedCard) : generalFailure, card),
      );
    },
  };
}
