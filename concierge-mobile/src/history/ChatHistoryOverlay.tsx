import { MINUTE_MS } from '@core/services/time/durations';
import { useClock } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { AlertDot } from '@kit/controls/thumbnails/AlertDot';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { LoadingRows } from '@kit/screen/loading';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useCloseRequest } from '@platform/close-request/use-close-request';
import { triggerHaptic } from '@platform/haptics';
import { StyleSheet, View } from 'react-native';
import { CenteredNotice } from '../cards/states';
import { HeaderButton } from '../chat/HeaderButton';
import { type ConversationThinking, useConversationHistory } from '../hooks/use-conversation-history';
import { removeMarkdown } from '../message/remove-markdown';
import { RefreshOnInterval } from '../streaming/tickers';
import type { ConciergeConversation } from '../types';
import { formatRelativeTime } from '../utilities/time';
import { useCoverFocus } from '../utilities/use-cover-focus';

const REFRESH_MS = MINUTE_MS;

interface ItemProps {
  conversation: ConciergeConversation;
  isSelected: boolean;
  thinkingState: ConversationThinking;
  onPress: (conversation: ConciergeConversation) => void;
  horizontalPadding: number;
}

export function ConversationItem({ conversation, isSelected, thinkingState, onPress, horizontalPadding }: ItemProps) {
  const { summary, lastMessage, timestamp, hasUnread } = conversation;
  const title = removeMarkdown(summary) || removeMarkdown(lastMessage) || 'Untitled conversation';
  const time = useClock(() => formatRelativeTime(timestamp));
  const label = `Select conversation: ${title}${hasUnread ? ', unread' : ''}, ${time}`;
  return (
    <View>
      <Box
        aria-hidden
        radius="radius-md"
        bg={isSelected ? 'element/background/container' : undefined}
        style={[styles.item, { paddingHorizontal: horizontalPadding, gap: horizontalPadding }]}
      >
        {hasUnread && <AlertDot variant="inline" color="visual/accent/accent-primary" />}
        <Box flex={1}>
          <Label.Md numberOfLines={1}>{title}</Label.Md>
          {thinkingState.isThinking && <Secondary.Xs numberOfLines={1}>{thinkingState.thinkingStatus}</Secondary.Xs>}
        </Box>
        {thinkingState.isThinking ? (
          <ActivityIndicator size="small" />
        ) : (
          <RefreshOnInterval
            intervalMs={REFRESH_MS}
            render={(now) => <Secondary.Xs numberOfLines={1}>{formatRelativeTime(timestamp, { now })}</Secondary.Xs>}
          />
        )}
      </Box>
      <PressTarget
        role="button"
        aria-label={label}
        onPress={() => onPress(conversation)}
        style={StyleSheet.absoluteFill}
        pressedStyle={styles.pressed}
      />
    </View>
  );
}

export function HistoryEmptyState() {
  return (
    <CenteredNotice
      icon="chat-circle-fill"
      title="No conversations yet"
      text="Start chatting with Zelk Concierge to see your conversation history here."
    />
  );
}

function HistoryList({ onSelect }: { onSelect: () => void }) {
  const history = useConversationHistory({ onSelectConversation: onSelect });

  function select({ id }: ConciergeConversation) {
    triggerHaptic('impactLight');
    history.setCurrentConversation(id);
  }

  if (history.isLoading || history.isError) {
    return (
      <Box p="padding-4xl">
        {history.isError ? (
          <ErrorState title="We couldn’t load your conversations" onRetry={history.refetch} error={history.error} />
        ) : (
          <LoadingRows />
        )}
      </Box>
    );
  }
  if (history.conversations.length === 0) return <HistoryEmptyState />;
  const more = history.hasMoreFailed ? (
    <ErrorState title="We couldn’t load older conversations" onRetry={history.retryMore} error={history.error} />
  ) : (
    history.isFetchingMore && <ActivityIndicator />
  );
  return (
    <PageList
      data={history.conversations}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <ConversationItem
          conversation={item}
          isSelected={item.id === history.currentConversationId}
          thinkingState={history.getConversationThinking(item.id)}
          onPress={select}
          horizontalPadding={12}
        />
      )}
      ItemSeparatorComponent={null}
      contentContainerStyle={styles.list}
      onEndReached={history.fetchMore}
      ListFooterComponent={(history.hasMore && more) || null}
    />
  );
}

export function ChatHistoryOverlay({ onClose, onStartNewChat }: { onClose: () => void; onStartNewChat: () => void }) {
  useCloseRequest(true, onClose);
  const cover = useCoverFocus(true);
  return (
    <View ref={cover} collapsable={false} tabIndex={-1} style={[StyleSheet.absoluteFill, styles.cover]}>
      <PageFrame
        title="Conversations"
        onLeave={onClose}
        action={<HeaderButton icon="note-pencil-regular" label="New chat" onPress={onStartNewChat} />}
      >
        <HistoryList onSelect={onClose} />
      </PageFrame>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { outlineStyle: 'solid', outlineWidth: 0 },
  list: { paddingHorizontal: 12, paddingBottom: 48 },
  item: { flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingVertical: 8 },
  pressed: { borderRadius: 12, backgroundColor: '#8080801F' },
});
