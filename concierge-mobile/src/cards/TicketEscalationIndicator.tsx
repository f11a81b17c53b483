import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { ChatMessage } from '../message/ChatMessage';
import type { ConciergeMessage } from '../types';
import { ConciergeCard } from './ConciergeCard';

const makeNotice = (): ConciergeMessage => ({
  id: 'ticket-escalation-synthetic',
  conversationId: '',
  text: "Our team is experiencing high demand right now, so we're moving this to email instead of keeping you waiting.",
  timestamp: new Date().toISOString(),
  type: 'outbound',
  subtype: 'quiq-system',
});

const noop = () => {};

export function TicketEscalationIndicator({
  userEmail,
  shouldStream,
  showCard,
}: {
  userEmail: string;
  shouldStream: boolean;
  showCard: boolean;
}) {
  const [message] = useState(makeNotice);
  return (
    <Box gap="between-md">
      <ChatMessage message={message} conversationId={null} shouldStream={shouldStream} onLinkPress={noop} />
      {showCard && (
        <ConciergeCard
          icon="envelope-fill"
          title={`Sent to ${userEmail}`}
          subtitle="We've moved this over to email and you'll hear back from us within 24 hours. Please respond there to continue getting support."
        />
      )}
    </Box>
  );
}
