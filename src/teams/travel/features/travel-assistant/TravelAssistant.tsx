import { toConciergePickup } from '@concierge/open/pickup';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import type { ConciergePickupRecord } from '@core/features/concierge/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { hasJsonWebTokenFormat } from '@travel/client-key';
import { useEffect, useEffectEvent } from 'react';
import { useTravelAssistant } from './use-travel-assistant';

const CONTACT_QUESTION = 'How do I contact them?';
const QUESTIONS = ['Can I change this booking?', 'What do I get back if I cancel?', CONTACT_QUESTION];
/** Of a booking that was canceled, or that is over. */
const LATER_QUESTIONS = ['Can I get a refund?', CONTACT_QUESTION];

interface Props {
  clientKey?: string | null;
  /** Opens the chat at once. */
  isRequested: boolean;
  /** False once there is nothing left to change or cancel. */
  isAhead: boolean;
  booking: Pick<ConciergePickupRecord, 'id' | 'title' | 'subtitle' | 'imageUrl'>;
}

/** Gets help with a booking, in the concierge's chat. Without a key for the booking, it is a chat about anything. */
export function TravelAssistant({ clientKey, isRequested, isAhead, booking }: Props) {
  const { navigation } = useZelkNavigation();
  const openConcierge = useOpenConcierge();
  const { chatbotOpen, chatIssueType, openChatbot, closeChatbot } = useTravelAssistant({
    componentClientKey: clientKey,
    shouldOpenTravelAssistant: isRequested,
  });

  const showChat = useEffectEvent(() => {
    const pickup = { ...booking, type: 'BOOKING', category: 'travel', metafields: { issueType: chatIssueType } };
    openConcierge({
      source: 'travel-assistant',
      shouldOpenNewConversation: true,
      pickup: toConciergePickup(pickup, isAhead ? QUESTIONS : LATER_QUESTIONS),
    });
    // The chat covers this screen until the member comes back.
    return navigation.addListener('focus', () => {
      closeChatbot();
      // Otherwise a reload would open the chat again.
      if (isRequested) navigation.setParams({ openTravelAssistant: undefined } as never);
    });
  });
  useEffect(() => (chatbotOpen ? showChat() : undefined), [chatbotOpen]);

  return (
    <Button
      content="Get help with this booking"
      leftIcon="headset-regular"
      size="large"
      behavior="fill"
      color="secondary"
      onPress={hasJsonWebTokenFormat(clientKey) ? openChatbot : () => openConcierge()}
    />
  );
}
