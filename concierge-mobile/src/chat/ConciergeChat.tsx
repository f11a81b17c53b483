import { useAppDispatch } from '@core/features/store/hooks';
import { isRefusal } from '@core/services/errors/error-checks';
import { AlertDot } from '@kit/controls/thumbnails/AlertDot';
import { PageFrame, usePageEndPadding } from '@kit/screen/Page';
import { PAGE_END_PADDING, pageColumn } from '@kit/screen/page-layout';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { RetryMessageSheet } from '../cards/sheets';
import {
  ClosedConversationComposer,
  ConciergeRouteLoading,
  DisconnectedNotice,
  MaintenanceContent,
} from '../cards/states';
import { useDerivedConversationState } from '../chat-list/use-derived-conversation-state';
import { Composer } from '../composer/Composer';
import { clearSentDraft, leaveClosedConversation } from '../composer/drafts';
import { ChatHistoryOverlay } from '../history/ChatHistoryOverlay';
import { useConnectionState, useViewState } from '../hooks/conversation';
import {
  useCachedConciergeInfo,
  useChatOpen,
  useConciergeName,
  useConversationVisibility,
  useUnreadState,
} from '../open/accessors';
import { useConciergeFeature } from '../provider/callbacks';
import { SearchResults } from '../search/SearchResults';
import { useResultHandler } from '../search/use-result-handler';
import {
  clearActivePickup,
  clearPendingConciergeOpen,
  dropSuggestion,
  selectActivePickup,
  selectConcierge,
  selectCurrentConversationId,
  setCurrentConversation,
} from '../state';
import type { ConciergeMessage } from '../types';
import { ConciergeMapBackground } from '../welcome/ConciergeMapBackground';
import { InterstitialModal } from '../welcome/InterstitialModal';
import type { SendPrompt } from '../welcome/SuggestedPrompts';
import { WelcomeContent } from '../welcome/WelcomeContent';
import { AnswerAnnouncer } from './AnswerAnnouncer';
import { ChatFooter } from './ChatFooter';
import { EndConversation } from './EndConversation';
import { HeaderButton } from './HeaderButton';
import { MessageList } from './MessageList';
import { useConciergeDebugTrigger } from './use-concierge-debug-trigger';
import { usePendingOpen } from './use-pending-open';
import { useSending } from './use-sending';

interface BodyProps {
  sending: ReturnType<typeof useSending>;
  onOpenInterstitial?: () => void;
}

function ChatBody({ sending, onOpenInterstitial }: BodyProps) {
  const dispatch = useAppDispatch();
  const conversationId = useSelector(selectCurrentConversationId);
  const chatNumber = useSelector((state) => selectConcierge(state).chatNumber);
  const chat = useDerivedConversationState(conversationId);
  const { error: connectionError } = useConnectionState();
  const hasPickup = useSelector(selectActivePickup) !== null;
  const viewState = useViewState();
  // A question about one merchant isn't a search.
  const view = viewState === 'search' && hasPickup ? 'welcome' : viewState;
  const [failedMessage, setFailedMessage] = useState<ConciergeMessage>();
  const paddingBottom = usePageEndPadding() - PAGE_END_PADDING;
  const hasMessages = conversationId !== null && chat.items.length > 0;
  const isGone = isRefusal(chat.error);
  const startNewChat = () => void dispatch(leaveClosedConversation());

  const sendPrompt: SendPrompt = async (text, { source }) => {
    const result = await sending.sendComposed(text, source);
    if (result.ok) dispatch(clearSentDraft(text, result.conversationId));
  };
  const handleResult = useResultHandler(sendPrompt);

  function retry(message: ConciergeMessage) {
    if (message.isError) void sending.retryFailedResponse();
    else setFailedMessage(message);
  }

  function confirmRetry() {
    if (failedMessage) void sending.resend(failedMessage);
    setFailedMessage(undefined);
  }

  function content() {
    if (view === 'welcome')
      return <WelcomeContent onOpenInterstitial={onOpenInterstitial} connectionError={connectionError} />;
    if (view === 'search') return <SearchResults onResultPress={handleResult} />;
    if (view === 'loading' || !conversationId || chat.isLoading) return <ConciergeRouteLoading />;
    if (hasMessages)
      return (
        <MessageList key={chat.stableConversationId} chat={chat} conversationId={conversationId} onRetry={retry} />
      );
    return (
      <Box p="padding-4xl">
        {isGone && (
          <EmptyState
            icon="chat-circle-regular"
            title="We couldn’t find this conversation"
            action={{ label: 'Start a new chat', onPress: startNewChat }}
          />
        )}
        {chat.error && !isGone && (
          <ErrorState title="We couldn’t load this conversation" onRetry={chat.refetch} error={chat.error} />
        )}
      </Box>
    );
  }

  return (
    <View style={[styles.body, { paddingBottom }]}>
      <ConciergeMapBackground show={view === 'welcome'} />
      <View style={styles.fill}>{content()}</View>
      {conversationId && <AnswerAnnouncer key={chatNumber} conversationId={conversationId} />}
      <SpokenMessage id={`${chatNumber}`} text={conversationId ? undefined : 'New chat'} />
      {view === 'chat' && connectionError?.type === 'connection_lost' && <DisconnectedNotice />}
      {chat.showClosedFooter && <ClosedConversationComposer onStartNewChat={startNewChat} />}
      {chat.escalation.status !== 'closed' && (
        <ChatFooter isWelcome={view === 'welcome'} onSendPrompt={sendPrompt}>
          <Composer
            // Each chat has its own: what is said or sent in one doesn't reach another, or hold it up.
            key={chatNumber}
            attachments={sending.attachments}
            onSend={sending.sendComposed}
            isDisabled={view === 'loading'}
            inputSubmitDisabled={chat.isLoading || Boolean(chat.error)}
          />
        </ChatFooter>
      )}
      <RetryMessageSheet
        isVisible={failedMessage !== undefined}
        onClose={() => setFailedMessage(undefined)}
        onRetry={confirmRetry}
      />
    </View>
  );
}

/** The whole chat, once the concierge is configured. */
export function ConciergeChat() {
  const dispatch = useAppDispatch();
  const sending = useSending();
  const debug = useConciergeDebugTrigger();
  const { open, close } = useChatOpen();
  const name = useConciergeName();
  const isUnderMaintenance = useCachedConciergeInfo()?.isUnderMaintenance;
  const interstitial = useConciergeFeature('interstitial');
  const hasConversation = useSelector(selectCurrentConversationId) !== null;
  const hasOpenParams = useSelector((state) => selectConcierge(state).pendingOpenParams !== null);
  const { shouldOpenToHistory } = useUnreadState();
  const [overlay, setOverlay] = useState<'history' | 'interstitial' | null>(
    shouldOpenToHistory && !hasOpenParams ? 'history' : null,
  );
  const closeOverlay = () => setOverlay(null);

  usePendingOpen(sending.sendText, closeOverlay);
  useConversationVisibility(useIsFocused() && overlay === null);
  useEffect(() => {
    open();
    return () => {
      close();
      // The next opening may be about nothing in particular.
      dispatch(clearActivePickup());
      dispatch(dropSuggestion());
      dispatch(clearPendingConciergeOpen());
    };
  }, [dispatch, open, close]);

  function startNewChat() {
    dispatch(setCurrentConversation(null));
    closeOverlay();
  }

  function openHistory() {
    Keyboard.dismiss();
    setOverlay('history');
  }

  function openInterstitial() {
    interstitial.callbacks?.onOpen?.();
    setOverlay('interstitial');
  }

  const actions = (
    <>
      {debug.headerAction}
      <EndConversation />
      {hasConversation && <HeaderButton icon="note-pencil-regular" label="New chat" onPress={startNewChat} />}
      <View>
        <HeaderButton
          icon="clock-counter-clockwise-regular"
          label={shouldOpenToHistory ? 'Conversation history, unread' : 'Conversation history'}
          onPress={openHistory}
        />
        <AlertDot isEnabled={shouldOpenToHistory} color="visual/accent/accent-primary" overlayInset={6} />
      </View>
    </>
  );
  return (
    <View style={styles.screen}>
      <View aria-hidden={overlay !== null || undefined} style={styles.fill}>
        <PageFrame title={name} leave="close" action={!isUnderMaintenance && actions}>
          {isUnderMaintenance ? (
            <MaintenanceContent />
          ) : (
            <ChatBody
              sending={sending}
              onOpenInterstitial={interstitial.config?.enabled ? openInterstitial : undefined}
            />
          )}
        </PageFrame>
      </View>
      {overlay === 'history' && <ChatHistoryOverlay onClose={closeOverlay} onStartNewChat={startNewChat} />}
      <InterstitialModal
        isOpen={overlay === 'interstitial'}
        onClose={closeOverlay}
        onSend={(text, options) => {
          if (overlay) void sending.sendText(text, options);
          closeOverlay();
        }}
      />
      {debug.sheet}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  fill: { flex: 1 },
  body: { ...pageColumn, flex: 1, paddingHorizontal: 0 },
});
