import { useState } from 'react';
import { useSelector } from 'react-redux';
import { EndConversationSheet } from '../cards/sheets';
import { useConciergeFeature } from '../provider/callbacks';
import { useConciergeToast } from '../provider/host-contexts';
import { selectMessagesData, useCloseConversationMutation } from '../service/conversations-api';
import { selectCurrentConversationId } from '../state';
import { HeaderButton } from './HeaderButton';

/** Shows while the current conversation is open. A new one that the service hasn't confirmed yet can't be closed. */
export function EndConversation() {
  const isOffered = useConciergeFeature('closeConversation').config?.enabled;
  const conversationId = useSelector(selectCurrentConversationId);
  const status = useSelector((state) => conversationId && selectMessagesData(state, conversationId)?.status);
  const [closeConversation, { isLoading }] = useCloseConversationMutation();
  const [askedId, setAskedId] = useState<string>();
  const toast = useConciergeToast();
  const isOpen = Boolean(isOffered && conversationId && status && status !== 'closed');

  async function end() {
    if (!askedId || isLoading) return;
    const { error } = await closeConversation({ conversationId: askedId });
    if (error) toast.show('We couldn’t end this conversation. Please try again.', 'error');
    else setAskedId(undefined);
  }

  return (
    <>
      {isOpen && conversationId && (
        <HeaderButton icon="x-circle-regular" label="End conversation" onPress={() => setAskedId(conversationId)} />
      )}
      <EndConversationSheet
        isVisible={askedId !== undefined}
        isEnding={isLoading}
        onClose={() => setAskedId(undefined)}
        onEnd={() => void end()}
      />
    </>
  );
}
