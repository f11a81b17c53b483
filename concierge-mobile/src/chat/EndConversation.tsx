import { getErrorMessage } from '@core/services/errors/error-checks';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { EndConversationSheet } from '../cards/sheets';
import { useConciergeFeature } from '../provider/callbacks';
import { useConciergeToast } from '../provider/host-contexts';
import { selectMessagesData, useCloseConversationMutation } from '../service/conversations-api';
import { isPendingConversation, selectConcierge, selectCurrentConversationId } from '../state';
import { HeaderButton } from './HeaderButton';

/** Shows while the current conversation is open. A new one that the service hasn't confirmed yet can't be closed. */
export function EndConversation() {
  const isOffered = useConciergeFeature('closeConversation').config?.enabled;
  const conversationId = useSelector(selectCurrentConversationId);
  const isOpen = useSelector(
    (state) =>
      selectMessagesData(state, conversationId)?.status === 'open' &&
      !isPendingConversation(selectConcierge(state), conversationId ?? ''),
  );
  const [closeConversation, { isLoading }] = useCloseConversationMutation();
  const [askedId, setAskedId] = useState<string>();
  const toast = useConciergeToast();

  async function end() {
    if (!askedId || isLoading) return;
    const { error } = await closeConversation({ conversationId: askedId });
    if (error) toast.show(getErrorMessage(error, 'We couldn’t end this conversation. Please try again.'), 'error');
    else setAskedId(undefined);
  }

  return (
    <>
      {isOffered && isOpen && conversationId && (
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
