import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { useGetSessionMutation } from '@core/features/wallet/knot';
import { CardIssuerEnum, type ListSource, ListSourceEnum } from '@core/features/wallet/vocabulary';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { showErrorBanner } from '@kit/toasts/banners';
import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { linkCardToMerchant } from './link-card-to-merchant';

/**
 * Opens the card-switching kit for one merchant at a time: the one that was pressed last. While the card is being set up
 * it is the first, and other presses are ignored until that one has opened.
 */
export function useMerchantLinking(cardId: string | undefined, refresh: () => unknown, entryPoint?: ListSource) {
  const navigation = useNavigation();
  const [getSession] = useGetSessionMutation();
  const latest = useRef<number>(undefined);
  const [linkingId, setLinkingId] = useState<number>();

  /** Without a fingerprint nothing is sent. */
  async function openSession(merchantId: number, card: string) {
    const zelkDeviceInformation = { seonFingerprint: await getSeonFingerprint() };
    const cardType = CardIssuerEnum.ZELK_CARDLESS;
    return getSession({ cardType, cardId: card, merchantId, zelkDeviceInformation }).unwrap();
  }

  return {
    linkingId,
    async link(merchantId: number) {
      const isTaken =
        entryPoint === ListSourceEnum.ONBOARDING ? latest.current !== undefined : latest.current === merchantId;
      if (!cardId || isTaken) return;
      latest.current = merchantId;
      setLinkingId(merchantId);
      let failure: unknown;
      const session = await openSession(merchantId, cardId).catch((error) => {
        failure = error;
      });
      if (latest.current !== merchantId) return;
      latest.current = undefined;
      setLinkingId(undefined);
      // No merchant opens over a screen to which the member has gone on.
      if (!navigation.isFocused()) return;
      if (session) linkCardToMerchant(merchantId, session.sessionId, entryPoint, refresh);
      else if (entryPoint !== ListSourceEnum.ONBOARDING)
        showErrorBanner(getErrorMessage(failure, 'We couldn’t reach this merchant. Please try again.'));
    },
  };
}
