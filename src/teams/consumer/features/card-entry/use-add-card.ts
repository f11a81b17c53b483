import { cardErrorText } from '@app/shared/card-entry/card-errors';
import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { useTask } from '@app/shared/tasks/use-task';
import type { CardToVerify } from '@app/teams/consumer/features/card-verification/use-card-verification';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { markCardJustAdded } from '@core/features/partner-cards/just-added';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackButtonClick, trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { handleError } from '@core/services/errors/handle-error';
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

type Outcome = { card: Partial<AddedCard> } | { refusal: string };

async function send(collector: VaultCollector, countryCode: string): Promise<Outcome> {
  try {
    const extraData = { countryCode, enableMastercardVerification: true };
    const request = { path: '/payment/third-party-card', extraData, schema: addedSchema };
    return { card: await submitThroughVault(collector, request) };
  } catch (err) {
    handleError({ err, tags: { operationId: 'submitCardData', svc: SvcTypes.PAYMENT } });
    return { refusal: cardErrorText(err) };
  }
}

/** Adds a card by what stands in the vault's inputs. */
export function useAddCard(collector: VaultCollector | undefined, onAdded: () => void) {
  const adding = useTask();
  const { refetchZelkWallet } = useWallet();
  const [refusal, setRefusal] = useState<string>();
  const [cardToVerify, setCardToVerify] = useState<CardToVerify>();

  async function add(countryCode: string) {
    setRefusal(undefined);
    void trackButtonClick(WalletTrackingEvents.CLICK_LINK_THIRD_PARTY_CARD);
    const outcome = collector ? await send(collector, countryCode) : { refusal: cardErrorText() };
    if ('refusal' in outcome) {
      void trackEvent(ZelkEventType.ERROR, { code: WalletTrackingEvents.MANUAL_CARD_LINK_ERROR, metadata: {} });
      setRefusal(outcome.refusal);
      // A card whose answer was lost is in the wallet all the same, and the next try only says so.
      void refetchZelkWallet();
      return;
    }
    const { cardId, threeDSParams } = outcome.card;
    if (cardId !== undefined) markCardJustAdded(cardId);
    if (cardId !== undefined && threeDSParams) setCardToVerify({ cardId, threeDSParams });
    else onAdded();
  }
  return {
    add: (countryCode: string) => adding.run(() => add(countryCode)),
    isAdding: adding.isRunning,
    refusal,
    cardToVerify,
    dropCardToVerify: () => setCardToVerify(undefined),
  };
}
