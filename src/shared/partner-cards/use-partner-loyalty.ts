import { memberKey } from '@core/features/auth/member-keys';
import { PartnerId } from '@core/features/loyalty/types';
import {
  type PartnerCardIds,
  useDiscoverPartnerLoyaltyIdMutation,
  useLinkPartnerLoyaltyIdMutation,
  useOptOutPartnerLoyaltyIdMutation,
} from '@core/features/partner-cards/requests';
import { selectUnitedCard } from '@core/features/wallet/item-tests';
import { useUpdateCardMembershipStatusMutation } from '@core/features/wallet/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { withoutSeparators } from '@core/services/format/account-number';
import { isAnyRunning } from '@core/services/submission/submission';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { TravelApiPattern } from '@travel/errors/codes';
import { useTravelError } from '@travel/errors/use-travel-error';
import { travelStrings } from '@travel/texts/travel';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

const declinedKey = (cardId: string) => `declined-partner-number-${cardId}`;

interface Discovery {
  cardId: string;
  isLoading?: boolean;
  found?: boolean;
  hasOptedOut?: boolean;
  error?: unknown;
}

/** Asks once for each chosen United card whether the service knows its MileagePlus number. */
export function usePartnerCardLoyaltyFlow({
  selectedCard,
  skip = false,
}: {
  selectedCard?: WalletAccount;
  skip?: boolean;
}) {
  const [discover] = useDiscoverPartnerLoyaltyIdMutation();
  const [updateMembership] = useUpdateCardMembershipStatusMutation();
  const [discovery, setDiscovery] = useState<Discovery>();
  const lastCardId = useRef<string>(undefined);
  const isUnited = selectUnitedCard(selectedCard) && selectedCard.cardProduct === 'UNITED_CARD';
  const unitedCardId = isUnited ? selectedCard.uuid : undefined;

  const start = useEffectEvent(async (cardId?: string) => {
    lastCardId.current = cardId;
    setDiscovery(cardId ? { cardId, isLoading: true } : undefined);
    if (!cardId) return;
    const { data, error } = await discover({ partnerId: PartnerId.UNITED, cardId });
    if (data?.found) void updateMembership({ cardId, isMembershipLinked: true });
    // Another card may have been chosen meanwhile.
    if (lastCardId.current !== cardId) return;
    // A question would lie over the payment that is being made, and be gone with it. The next checkout asks.
    setDiscovery(isAnyRunning() ? undefined : { ...data, cardId, error });
  });
  useEffect(() => {
    if (!skip && unitedCardId !== lastCardId.current) void start(unitedCardId);
  }, [unitedCardId, skip]);

  const hasOptedOut =
    discovery !== undefined &&
    (discovery.hasOptedOut || zelkStorage.getBoolean(declinedKey(discovery.cardId)) === true);
  const needsNumber = discovery !== undefined && !discovery.found && !hasOptedOut;
  return {
    shouldShowManualLinkingModal: needsNumber,
    cardIdForManualLinkingModal: needsNumber ? discovery.cardId : undefined,
    discoverPartnerLoyaltyError: discovery?.error,
    isDiscoveringLoyaltyId: discovery?.isLoading ?? false,
    loyaltyIdFound: discovery?.found ?? false,
  };
}

interface Linking extends PartnerCardIds {
  onSuccess: () => void;
  /** Shown when the content service has no message for the failure. */
  errorMessage?: string;
}

export function useLinkPartnerLoyalty({ partnerId, cardId, onSuccess, errorMessage }: Linking) {
  const fallbackMessage = errorMessage ?? travelStrings.CARD_LINK_ERROR_FALLBACK;
  const [link, { isLoading }] = useLinkPartnerLoyaltyIdMutation();
  const { getTravelError } = useTravelError({ apiPattern: TravelApiPattern.LOYALTY_AND_TRANSFER });
  const [message, setMessage] = useState<string | null>(null);

  async function handleSubmit(typed: string) {
    setMessage(null);
    const { data, error } = await link({ partnerId, cardId, loyaltyId: withoutSeparators(typed) });
    if (error) setMessage(getTravelError({ err: error, fallbackMessage }).body);
    else if (data?.success) onSuccess();
    else setMessage(fallbackMessage);
  }

  return { handleSubmit, isLoading, errorMessage: message, clearError: () => setMessage(null) };
}

export function useOptOutPartnerLoyalty({ partnerId, cardId }: PartnerCardIds) {
  const [optOut, { isLoading }] = useOptOutPartnerLoyaltyIdMutation();
  async function handleOptOut() {
    const { error } = await optOut({ partnerId, cardId });
    // Every checkout would ask again if the service didn't mention it.
    if (!error) zelkStorage.setBoolean(memberKey(declinedKey(cardId)), true);
    return { error };
  }
  return { handleOptOut, isLoading };
}
