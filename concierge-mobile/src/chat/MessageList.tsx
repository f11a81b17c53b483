import { selectUserEmail } from '@core/features/user/selectors';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { memo, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type ScrollViewInstance, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ConciergeCard } from '../cards/ConciergeCard';
import { useConciergePadding } from '../cards/states';
import { TicketEscalationIndicator } from '../cards/TicketEscalationIndicator';
import { LIVE_QUEUE_CARD } from '../chat-list/escalation';
import { type ChatListItem, deriveStreamingTransition } from '../chat-list/items';
import type { useDerivedConversationState } from '../chat-list/use-derived-conversation-state';
import { useMessageFeedbackVisibility } from '../hooks/use-message-feedback-visibility';
import { ChatMessage, type ChatMessageProps } from '../message/ChatMessage';
import { useConciergeLinking } from '../message/host';
import { ChatDivider } from '../message/parts';
import { isAiFeedbackEligible, isAiMessage } from '../messages';
import { StatusLine, ThinkingIndicator } from '../streaming/ThinkingIndicator';
import type { ConciergeMessage } from '../types';
import { EarlierMessages } from './EarlierMessages';

type Chat = ReturnType<typeof useDerivedConversationState>;

/** Within this distance of the end, the list follows what arrives. */
const FOLLOW_DISTANCE = 80;

/** Opens at the end of the last row, not at its top. The scroll view clamps the offset. */
const PAST_THE_END = { viewOffset: 10_000 };

const MessageRow = memo(ChatMessage);

function StatusRow({ item, isLive }: { item: Exclude<ChatListItem, { kind: 'message' }>; isLive: boolean }) {
  const userEmail = useSelector(selectUserEmail) ?? '';
  switch (item.kind) {
    case 'divider':
      return <ChatDivider dividerType={item.dividerType} closedAt={item.closedAt} />;
    case 'thinking':
      return <ThinkingIndicator status={item.thinking.status || undefined} states={item.thinking.states} />;
    case 'typing':
      return <StatusLine icon="user-regular" text="Typing…" />;
    case 'escalationIndicator':
      return <StatusLine icon={`${item.icon}-regular`} text={item.text} />;
    case 'queueCard':
      return <ConciergeCard {...LIVE_QUEUE_CARD} icon={`${LIVE_QUEUE_CARD.icon}-fill`} />;
    case 'ticket':
      return (
        <TicketEscalationIndicator
          userEmail={userEmail}
          shouldStream={isLive && !item.showCard}
          showCard={item.showCard}
        />
      );
  }
}

/** The finished answer that is being revealed. Only one that arrives while the list is open is. */
function useRevealedAnswer(chat: Chat) {
  const [openedAt] = useState(Date.now);
  const [seenId, setSeenId] = useState<string | null | undefined>(chat.lastOutbound?.id);
  const [revealingId, setRevealingId] = useState<string | null>();
  const { lastSeenOutboundId, setStreaming } = deriveStreamingTransition(chat, seenId, openedAt);
  if (lastSeenOutboundId !== seenId) {
    setSeenId(lastSeenOutboundId);
    setRevealingId(setStreaming && chat.lastOutbound?.text ? lastSeenOutboundId : null);
  }
  return { revealingId, finishReveal: () => setRevealingId(null) };
}

/** Keeps the end in view as the content grows, until the member scrolls up. */
function useFollowEnd() {
  const list = useRef<FlashListRef<ChatListItem>>(null);
  const position = useRef({ isFollowing: true, offset: 0 });
  const [isAway, setAway] = useState(false);

  const follow = () => {
    // The list's own `scrollToEnd` first jumps to the last row's top, which would shake a growing answer.
    const scrollView = list.current?.getNativeScrollRef() as unknown as ScrollViewInstance | null;
    if (position.current.isFollowing) scrollView?.scrollToEnd({ animated: false });
  };
  const onScroll: ScrollViewProps['onScroll'] = ({
    nativeEvent: { contentOffset, contentSize, layoutMeasurement },
  }) => {
    const isNearEnd = contentSize.height - layoutMeasurement.height - contentOffset.y < FOLLOW_DISTANCE;
    const isFollowing = isNearEnd || (position.current.isFollowing && contentOffset.y >= position.current.offset);
    position.current = { isFollowing, offset: contentOffset.y };
    setAway(!isFollowing);
  };
  const jumpToEnd = () => {
    position.current.isFollowing = true;
    setAway(false);
    follow();
  };
  return { list, isAway, follow, onScroll, jumpToEnd };
}

const keyOf = ({ key }: ChatListItem) => key;
const typeOf = (item: ChatListItem) => (item.kind === 'message' ? (item.message.subtype ?? 'member') : item.kind);

/** A failed answer that has been asked again has nothing left to show. */
const isBlankAnswer = (item: ChatListItem) =>
  item.kind === 'message' &&
  !item.isPartial &&
  isAiMessage(item.message) &&
  !item.message.isError &&
  !item.message.text &&
  !item.message.cards?.length &&
  !item.message.attachments;

interface Props {
  chat: Chat;
  conversationId: string;
  onRetry: (message: ConciergeMessage) => void;
}

export function MessageList({ chat, conversationId, onRetry }: Props) {
  const items = chat.items.filter((item) => !isBlankAnswer(item));
  const messages = items.flatMap((item) => (item.kind === 'message' && !item.isPartial ? item.message : []));
  const { onLinkPress } = useConciergeLinking();
  const { revealingId, finishReveal } = useRevealedAnswer(chat);
  const eligibleIds = messages.filter(isAiFeedbackEligible).map(({ id }) => id);
  const isAnswering = Boolean(revealingId) || items.some((item) => item.kind === 'thinking' || 'isPartial' in item);
  const feedback = useMessageFeedbackVisibility(eligibleIds, isAnswering, chat.stableConversationId);
  const { list, isAway, follow, onScroll, jumpToEnd } = useFollowEnd();
  const [initialScrollIndex] = useState(items.length - 1);
  const paddingHorizontal = useConciergePadding();
  const lastSent = messages.findLast(({ type }) => type === 'inbound');

  function propsOf(message: ConciergeMessage, isPartial = false): ChatMessageProps {
    const isRevealing = message.id === revealingId;
    const canRetry =
      message.state === 'failed' ||
      (message.isError && message === messages.at(-1) && chat.escalation.status !== 'closed');
    return {
      message,
      conversationId,
      onLinkPress,
      shouldStream: isPartial || isRevealing,
      onStreamingComplete: isRevealing ? finishReveal : undefined,
      onRetry: canRetry ? onRetry : undefined,
      endsRun: chat.lastInSenderRunIds.has(message.id),
      showsFeedback: feedback.isVisible(message.id),
      onToggleFeedback: isAiFeedbackEligible(message) ? feedback.toggle : undefined,
    };
  }

  // Sending a message brings the member back to the end.
  useOnChange(lastSent?.clientKey ?? lastSent?.id, jumpToEnd);

  return (
    <View style={styles.fill} onLayout={follow}>
      <FlashList
        ref={list}
        data={items}
        keyExtractor={keyOf}
        getItemType={typeOf}
        renderItem={({ item }) => (
          <View style={styles.row}>
            {item.kind === 'message' ? (
              <MessageRow {...propsOf(item.message, item.isPartial)} />
            ) : (
              <StatusRow item={item} isLive={chat.reachedLive} />
            )}
          </View>
        )}
        // The list throws if this row goes before it has first been laid out.
        initialScrollIndex={Math.min(initialScrollIndex, items.length - 1)}
        initialScrollIndexParams={PAST_THE_END}
        ListHeaderComponent={
          <EarlierMessages
            hasMore={chat.hasOlder}
            isLoading={chat.isFetchingOlder}
            hasFailed={chat.hasOlderFailed}
            onRetry={chat.retryOlder}
          />
        }
        onStartReached={chat.fetchOlder}
        onStartReachedThreshold={0.5}
        onContentSizeChange={follow}
        onLoad={jumpToEnd}
        onScroll={onScroll}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingHorizontal, paddingBottom: 8 }}
        testID="concierge-messages"
      />
      {isAway && (
        <View style={styles.jump}>
          <ButtonIcon
            icon="arrow-down-bold"
            color="secondary"
            accessibilityLabel="Jump to latest"
            onPress={jumpToEnd}
          />
        </View>
      )}
    </View>
  );
}

function useOnChange(value: string | undefined, onChange: () => void) {
  const notify = useEffectEvent(onChange);
  useEffect(() => {
    if (value) notify();
  }, [value]);
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { paddingVertical: 8 },
  jump: { position: 'absolute', bottom: 12, alignSelf: 'center' },
});
