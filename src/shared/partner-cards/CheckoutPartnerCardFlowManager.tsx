import { PromptSheet } from '@app/shared/sheets/PromptSheet';
import { PARTNER_CARD_CARD_PRODUCT_QUERY } from '@core/features/partner-cards/content';
import { usePartnerCardLinkedDetection } from '@core/features/partner-cards/just-added';
import { selectUnitedCard } from '@core/features/wallet/item-tests';
import { useUpdateCardMembershipStatusMutation } from '@core/features/wallet/requests';
import type { WalletAccount, WalletCreditCard } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useContentQuery } from '@core/services/content/use-content-query';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary } from '@kit/screen/text';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { UnitedMileagePlusEntrySheet } from './UnitedMileagePlusEntrySheet';
import { usePartnerCardLoyaltyFlow } from './use-partner-loyalty';

interface Props {
  selectedCard?: WalletAccount;
  loadingWallet?: boolean;
  constraint?: WalletUseCase;
}

export function PartnerCardLinkedModal({
  partnerCard,
  onClose,
}: {
  partnerCard: WalletCreditCard;
  onClose: () => void;
}) {
  const variables = { cardProduct: partnerCard.cardProduct };
  const { data, loading } = useContentQuery(PARTNER_CARD_CARD_PRODUCT_QUERY, { variables, useCache: true });
  const card = data?.partnerCardLink;
  const image = card?.cardImage?.responsiveImage;
  return (
    <PromptSheet
      show={!loading}
      close={onClose}
      title={card?.title ?? 'Your card is linked'}
      text={card?.description}
      action={{ content: 'Got it', onPress: onClose }}
    >
      {image && <CoreImage source={{ uri: image.src }} useDynamicSizing={false} style={styles.card} />}
      <Secondary.Xs>{card?.cardDisclaimer}</Secondary.Xs>
    </PromptSheet>
  );
}

function MileagePlusQuestion({ cardId, isReady }: { cardId: string; isReady: boolean }) {
  const [updateMembership] = useUpdateCardMembershipStatusMutation();
  const [isAnswered, setAnswered] = useState(false);

  function close(hasLinked: boolean) {
    setAnswered(true);
    if (!hasLinked) return;
    void updateMembership({ cardId, isMembershipLinked: true });
    showToast({ title: 'MileagePlus number added', type: 'positive' });
  }
  return <UnitedMileagePlusEntrySheet show={isReady && !isAnswered} cardId={cardId} onClose={close} />;
}

/** Asks for the MileagePlus number of a chosen United card that the service has none for, each time it is chosen. */
export function UnitedMileagePlusFlowManager({ selectedCard, loadingWallet = false, constraint }: Props) {
  const wallet = useWallet(constraint);
  const isLinked = selectUnitedCard(selectedCard) && selectedCard.isMembershipLinked === true;
  const flow = usePartnerCardLoyaltyFlow({ selectedCard, skip: loadingWallet || wallet.loadingWallet || isLinked });
  const cardId = flow.cardIdForManualLinkingModal;
  if (!cardId) return null;
  return <MileagePlusQuestion key={cardId} cardId={cardId} isReady={!flow.isDiscoveringLoyaltyId && !isLinked} />;
}

/** A checkout mounts this with the payment method that is chosen. */
export function CheckoutPartnerCardFlowManager(props: Props) {
  const { hasJustAddedPartnerCard, partnerCard, acknowledge } = usePartnerCardLinkedDetection({
    skipRecencyCheck: true,
  });
  if (hasJustAddedPartnerCard && partnerCard)
    return <PartnerCardLinkedModal partnerCard={partnerCard} onClose={acknowledge} />;
  return <UnitedMileagePlusFlowManager {...props} />;
}

const styles = StyleSheet.create({ card: { width: 185, height: 117, borderRadius: 10, alignSelf: 'center' } });
