import { cardErrorText } from '@app/shared/card-entry/card-errors';
import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { useFindAddedCard } from '@app/shared/card-entry/use-find-added-card';
import { useTask } from '@app/shared/tasks/use-task';
import { UNCONFIRMED } from '@app/teams/consumer/features/card-verification/texts';
import type { CardToVerify } from '@app/teams/consumer/features/card-verification/use-card-verification';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { markCardJustAdded } from '@core/features/partner-cards/just-added';
import { isDisabledCard } from '@core/features/wallet/constraints';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackButtonClick, trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { handleError } from '@core/services/errors/handle-error';
import { isZelkError } from '@core/services/errors/readers';
import * as s from '@core/services/network/schema';
import { SvcTypes } from '@core/services-query/svc';
import type { VaultCollector } from '@platform/card-vault/types';
import type { DeviceCheck } from '@platform/three-ds/types';
import { useState } from 'react';

interface AddedCard {
  cardId: number;
  /** Only when the issuer still has to agree. */
  threeDSParams: DeviceCheck;
}

const addedSchema = s.receipt<AddedCard>({
  cardId: s.number,
  // Whatever they lack, the issuer still has to agree.
  threeDSParams: s.object<DeviceCheck>({}),
});

type Outcome = { card: Partial<AddedCard> } | { refusal: string; failure?: unknown };

async function send(collector: VaultCollector, countryCode: string): Promise<Outcome> {
  try {
    const extraData = { countryCode, enableMastercardVerification: true };
    const request = { path: '/payment/third-party-card', extraData, schema: addedSchema };
    return { card: await submitThroughVault(collector, request) };
  } catch (err) {
    handleError({ err, tags: { operationId: 'submitCardData', svc: SvcTypes.PAYMENT } });
    return { refusal: cardErrorText(err), failure: err };
  }
}

/** A renewed card mostly keeps its number, by which the service knows the old one. */
const RENEWED_CARD =
  'This card is already linked in your wallet. If your bank renewed it, remove the old one there and add it again.';

/** Adds a card by what stands in the vault's inputs. The form stays busy until `onAdded` is done. */
export function useAddCard(collector: VaultCollector | undefined, onAdded: () => unknown) {
  const adding = useTask();
  const showRefusal = useRefusalNotice();
  const findAddedCard = useFindAddedCard();
  const { allCreditCards } = useWallet();
  const [refusal, setRefusal] = useState<string>();
  const [cardToVerify, setCardToVerify] = useState<CardToVerify>();

  async function add(countryCode: string) {
    setRefusal(undefined);
    void trackButtonClick(WalletTrackingEvents.CLICK_LINK_THIRD_PARTY_CARD);
    const outcome = collector ? await send(collector, countryCode) : { refusal: cardErrorText() };
    if ('refusal' in outcome) {
      const added = outcome.failure === undefined ? undefined : await findAddedCard(outcome.failure);
      if (added) {
        markCardJustAdded(added.id);
        await onAdded();
        return;
      }
      void trackEvent(ZelkEventType.ERROR, { code: WalletTrackingEvents.MANUAL_CARD_LINK_ERROR, metadata: {} });
      const isKnown = isZelkError(outcome.failure, 'CARD_ALREADY_IN_WALLET');
      const text = isKnown && allCreditCards.some(isDisabledCard) ? RENEWED_CARD : outcome.refusal;
      showRefusal('Your card wasn’t added', text);
      setRefusal(text);
      return;
    }
    const { cardId, threeDSParams } = outcome.card;
    if (cardId !== undefined) markCardJustAdded(cardId);
    if (cardId === undefined || !threeDSParams) {
      await onAdded();
      return;
    }
    if (!showRefusal(UNCONFIRMED.title, UNCONFIRMED.text)) setCardToVerify({ cardId, threeDSParams });
  }
  return {
    add: (countryCode: string) => adding.run(() => add(countryCode)),
    isAdding: adding.isRunning,
    refusal,
    cardToVerify,
    dropCardToVerify: () => setCardToVerify(undefined),
  };
}
