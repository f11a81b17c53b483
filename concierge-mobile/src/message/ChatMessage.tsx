import { useClock } from '@core/services/time/use-time';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Pressable, StyleSheet, View } from 'react-native';
import { useStreamingText } from '../chat-list/use-derived-conversation-state';
import { isAiMessage, isHumanAgentMessage, isInboundMessage } from '../messages';
import { RetryBanner } from '../streaming/RetryBanner';
import { SmoothStreamingText, StreamingText } from '../streaming/streaming-text';
import type { ConciergeMessage } from '../types';
import { formatMessageTimestamp } from '../utilities/time';
import { DocumentAttachments, ImageAttachments } from './attachments';
import { useConciergeMessageRendering } from './host';
import { MessageFeedback } from './MessageFeedback';
import { MessageMarkdown } from './MessageMarkdown';
import { ActionCards, AvatarIcon, PickupRow } from './parts';
import { LinkifiedText, type OnLinkPress } from './text';

export interface ChatMessageProps {
  message: ConciergeMessage;
  conversationId: string | null;
  onLinkPress: OnLinkPress;
  shouldStream?: boolean;
  onStreamingComplete?: () => void;
  /** For a send or an answer that failed. Without it a failed answer only says so. */
  onRetry?: (message: ConciergeMessage) => void;
  /** The last of a run of messages from one sender. */
  endsRun?: boolean;
  showsFeedback?: boolean;
  onToggleFeedback?: (messageId: string) => void;
}

function Attachments({ message: { id, clientKey, attachments } }: { message: ConciergeMessage }) {
  if (!attachments?.length) return null;
  return (
    // The key keeps a recycled row from inheriting another message's open viewer or image size.
    <View key={clientKey ?? id} style={styles.column}>
      <ImageAttachments attachments={attachments} />
      <DocumentAttachments attachments={attachments} />
    </View>
  );
}

function MemberMessage({ message, onLinkPress, onRetry }: ChatMessageProps) {
  return (
    <View style={[styles.column, styles.member, message.state === 'sending' && styles.sending]}>
      {message.pickup && <PickupRow pickup={message.pickup} />}
      <Attachments message={message} />
      {message.text !== '' && (
        <Box bg="action/background/secondary" style={[styles.bubble, styles.memberBubble]}>
          <LinkifiedText isOwn selectable text={message.text} onLinkPress={onLinkPress} />
        </Box>
      )}
      {message.state === 'failed' && (
        <View style={styles.failure}>
          <Secondary.Xs color="validation/foreground/content/error">Not delivered</Secondary.Xs>
          <ButtonLink content="Try again" size="small" onPress={() => onRetry?.(message)} />
        </View>
      )}
    </View>
  );
}

function AgentMessage({ message, onLinkPress, endsRun = true }: ChatMessageProps) {
  const time = useClock(() => formatMessageTimestamp(message.timestamp));
  return (
    <View style={styles.agent}>
      <View style={styles.avatar}>{endsRun && <AvatarIcon />}</View>
      <View style={[styles.column, styles.agentContent]}>
        <Attachments message={message} />
        {message.text !== '' && (
          <Box
            bg="element/background/surface"
            borderWidth="stroke-sm"
            borderColor="element/foreground/contour/outline-container"
            style={[styles.bubble, styles.agentBubble]}
          >
            <LinkifiedText selectable text={message.text} onLinkPress={onLinkPress} />
          </Box>
        )}
        {message.cards?.map((card) => (
          <ActionCards key={card.id} cards={[card]} />
        ))}
        {endsRun && <Secondary.Xs>{`${message.agentName ?? 'Zelk Support'} · ${time}`}</Secondary.Xs>}
      </View>
    </View>
  );
}

function AnswerText({ message, shouldStream, onStreamingComplete, onLinkPress }: ChatMessageProps) {
  const { transformMessageText } = useConciergeMessageRendering();
  // Only this component renders again when a chunk arrives.
  const partialText = useStreamingText(message.id);
  const text = transformMessageText(message.text || partialText || '');
  const render = (shown: string) => <MessageMarkdown text={shown} onLinkPress={onLinkPress} />;
  if (!shouldStream) return render(text);
  const Reveal = isAiMessage(message) ? SmoothStreamingText : StreamingText;
  return (
    <Reveal key={message.id} text={text} onComplete={onStreamingComplete}>
      {render}
    </Reveal>
  );
}

function Answer(props: ChatMessageProps) {
  const { message, conversationId, shouldStream, showsFeedback, onToggleFeedback } = props;
  return (
    <View style={styles.answer}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={() => onToggleFeedback?.(message.id)}
        style={styles.answerText}
      >
        <AnswerText {...props} />
      </Pressable>
      <Attachments message={message} />
      {!shouldStream && <ActionCards key={message.id} cards={message.cards} />}
      {showsFeedback && conversationId && <MessageFeedback message={message} conversationId={conversationId} />}
    </View>
  );
}

export function ChatMessage(props: ChatMessageProps) {
  const { message, onRetry } = props;
  if (isInboundMessage(message)) return <MemberMessage {...props} />;
  if (isHumanAgentMessage(message)) return <AgentMessage {...props} />;
  if (!message.isError) return <Answer {...props} />;
  if (onRetry) return <RetryBanner onRetry={() => onRetry(message)} />;
  return <Secondary.Sm>We had trouble generating this response.</Secondary.Sm>;
}

const styles = StyleSheet.create({
  column: { gap: 6 },
  member: { alignSelf: 'flex-end', alignItems: 'flex-end', maxWidth: '82%' },
  sending: { opacity: 0.75 },
  bubble: { maxWidth: '100%', paddingHorizontal: 16, paddingVertical: 11, borderRadius: 20 },
  memberBubble: { borderBottomRightRadius: 4 },
  failure: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', alignItems: 'center', columnGap: 8 },
  agent: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, maxWidth: '90%' },
  avatar: { width: 32, marginBottom: 24 },
  agentContent: { flexShrink: 1, alignItems: 'flex-start' },
  agentBubble: { borderBottomLeftRadius: 4 },
  answer: { gap: 12 },
  answerText: { cursor: 'auto', outlineWidth: 0 },
});
