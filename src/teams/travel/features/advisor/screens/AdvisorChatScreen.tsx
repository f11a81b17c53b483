import { ConciergeHostWrapper } from '@app/teams/platform/features/concierge-host/ConciergeHostWrapper';
import { EarlierMessages } from '@concierge/chat/EarlierMessages';
import { EntryBar } from '@concierge/composer/EntryBar';
import { getStore } from '@core/features/store/current-store';
import { followForm } from '@core/features/store/follow-form';
import { selectFormDraft, useFormDraft } from '@core/features/store/form-drafts';
import { selectUserId } from '@core/features/user/selectors';
import { focusedRoute, stateFromPath } from '@core/services/navigation/linking-screens';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { LoadingRows } from '@kit/screen/loading';
import { PageFrame, usePageEndPadding } from '@kit/screen/Page';
import { PAGE_END_PADDING } from '@kit/screen/page-layout';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { CommonActions } from '@react-navigation/native';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import type { TripChatMessage } from '@travel/trips/recommendations';
import {
  getAdvisorNote,
  getAgentMessageData,
  getRecommendationPathFromThreadMessage,
} from '@travel/trips/recommendations-chat';
import { findNotedActivity } from '@travel/trips/recommendations-groups';
import { ChatMessageSource, type Trip, TripTabs } from '@travel/trips/types';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { type ScrollViewProps, StyleSheet, View } from 'react-native';
import { AdvisorActivated, MessageBubble, ProposalContext, ReplyTimeNotice, SentMessageError } from '../parts/messages';
import { TripView } from '../parts/TripView';
import { useTripAdvisorMessages } from '../use-advisor-chat';
import { useTrip } from '../use-trip';

const TITLE = 'Your advisor';
const NEAR_BOTTOM = 200;

/** The chat with its list's position. */
function useTripAdvisorChat(tripId: string) {
  const list = useRef<FlashListRef<TripChatMessage>>(null);
  const [isNearBottom, setIsNearBottom] = useState(true);
  const scrollToBottom = () => void list.current?.scrollToEnd({ animated: true });
  const handleScroll: ScrollViewProps['onScroll'] = ({ nativeEvent }) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    setIsNearBottom(contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_BOTTOM);
  };
  const source = useTripAdvisorMessages({ tripId, isNearBottom, scrollToBottom });
  return { ...source, list, isNearBottom, scrollToBottom, handleScroll };
}

function useOpenRecommendation({ id, itinerary }: Trip, isCurrent: boolean) {
  const { navigation, navigateTo } = useZelkNavigation();
  const items = itinerary?.items ?? [];
  return (message: TripChatMessage) => {
    const activity = findNotedActivity(message, items);
    // What the member planned isn't in the proposal.
    if (activity && activity.status !== 'RECOMMENDED') {
      return navigateTo('Trip', { tripId: id, initialTab: TripTabs.ItineraryTab });
    }
    const path = getRecommendationPathFromThreadMessage(message, items, id, 'travel/trips');
    const route = path && focusedRoute(stateFromPath(path));
    if (route) navigation.dispatch(CommonActions.navigate(route.name, route.params as object));
    else if (isCurrent) showToast({ title: 'This idea is no longer in your proposal.' });
    else showToast({ title: 'We couldn’t load this idea yet. Please try again in a moment.' });
  };
}

interface ComposerProps {
  chat: ReturnType<typeof useTripAdvisorChat>;
  tripId: string;
}

function Composer({ chat, tripId }: ComposerProps) {
  const { navigation } = useZelkNavigation();
  const formKey = `trip-advisor:${tripId}`;
  const { draft, save } = useFormDraft<{ text: string }>(formKey);
  const text = draft?.text ?? '';
  const setText = (typed: string) => save({ text: typed });
  const paddingBottom = usePageEndPadding() - PAGE_END_PADDING + 12;
  const canSend = text.trim() !== '' && !chat.isSendingMessage;

  async function send(written: string) {
    const message = written.trim();
    if (!message || chat.isSendingMessage) return;
    const forMember = followForm(selectUserId);
    setText('');
    if (await chat.handleSendMessage(message)) return;
    // What was typed in the meantime stays, also in a chat that was left and opened again.
    forMember(() => {
      const typed = selectFormDraft(formKey)(getStore().getState())?.text;
      setText([message, typed].filter(Boolean).join('\n'));
      // Whoever has left this chat doesn't see its error.
      if (!navigation.isFocused()) showErrorBanner('We couldn’t send your message to your advisor');
    });
  }

  const takeOut = useEffectEvent((sent: string) => {
    if (`${text}\n`.startsWith(`${sent}\n`)) setText(text.slice(sent.length + 1));
  });
  const { lateText } = chat;
  useEffect(() => {
    if (lateText) takeOut(lateText);
  }, [lateText]);

  return (
    <Box gap="between-sm" px="padding-3xl" pt="padding-md" style={{ paddingBottom }}>
      {chat.hasSentMessageError && <SentMessageError />}
      <EntryBar
        value={text}
        onChangeText={setText}
        onSubmit={(written) => void send(written)}
        canSubmit={canSend}
        placeholder="Message your advisor"
      />
    </Box>
  );
}

/** Has a screen reader say what the advisor writes while the chat is open. */
function AnswerAnnouncer({ messages }: { messages: TripChatMessage[] }) {
  const latest = messages.find(({ messageSource }) => messageSource === ChatMessageSource.FROM_ADVISOR);
  const text = latest && (getAgentMessageData(latest).text ?? getAdvisorNote(latest) ?? 'New idea for your trip');
  return <SpokenMessage id={latest?.messageId} text={text} />;
}

const keyOf = ({ messageId }: TripChatMessage) => messageId;
const typeOf = ({ messageSource, messageType }: TripChatMessage) => `${messageSource}-${messageType}`;
const Gap = () => <View style={styles.gap} />;

function Chat({ trip }: { trip: Trip }) {
  const chat = useTripAdvisorChat(trip.id);
  // While the trip is older than a message, what the message proposes only seems to be gone.
  const { isFetching, isError } = useTrip(trip.id).query;
  const proposal = { items: trip.itinerary?.items ?? [], isCurrent: !isFetching && !isError };
  const openRecommendation = useOpenRecommendation(trip, proposal.isCurrent);
  const latestOpen = useRef(openRecommendation);
  useLayoutEffect(() => {
    latestOpen.current = openRecommendation;
  });
  const [onOpen] = useState(() => (message: TripChatMessage) => latestOpen.current(message));

  const content = () => {
    if (chat.hasHistoryError)
      return <ErrorState title="We couldn’t load your messages" onRetry={chat.reload} error={chat.historyError} />;
    if (chat.isLoadingChatHistory) return <LoadingRows />;
    return (
      <>
        <AdvisorActivated city={trip.destination?.name} text="You have an advisor for" />
        <ReplyTimeNotice />
      </>
    );
  };
  return (
    <PageFrame title={chat.advisorName ?? TITLE}>
      <View style={styles.fill}>
        <ProposalContext value={proposal}>
          <FlashList
            ref={chat.list}
            data={chat.messages.toReversed()}
            keyExtractor={keyOf}
            getItemType={typeOf}
            renderItem={({ item }) => <MessageBubble message={item} onOpen={onOpen} />}
            ItemSeparatorComponent={Gap}
            ListEmptyComponent={content()}
            ListHeaderComponent={
              <EarlierMessages
                hasMore={chat.hasMore}
                isLoading={chat.isLoadingMore}
                hasFailed={chat.hasEarlierFailed}
                onRetry={chat.loadMoreMessages}
              />
            }
            ListFooterComponent={chat.messages.length > 0 && chat.messages.length < 3 ? <ReplyTimeNotice /> : null}
            maintainVisibleContentPosition={{ startRenderingFromBottom: true, autoscrollToBottomThreshold: 0.2 }}
            onStartReached={chat.loadMoreMessages}
            onStartReachedThreshold={0.2}
            onScroll={chat.handleScroll}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={styles.list}
            testID="advisor-messages"
          />
        </ProposalContext>
        {!chat.isLoadingChatHistory && <AnswerAnnouncer messages={chat.messages} />}
        {!chat.isNearBottom && (
          <View style={styles.jump}>
            <ButtonIcon
              icon="arrow-down-bold"
              color="secondary"
              accessibilityLabel="Jump to latest"
              onPress={chat.scrollToBottom}
            />
          </View>
        )}
      </View>
      <Composer chat={chat} tripId={trip.id} />
    </PageFrame>
  );
}

/** The conversation between the member and the advisor of a trip. */
export default function AdvisorChatScreen({ route }: ScreenProps<'TripAdvisorChat'>) {
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <ConciergeHostWrapper>
        <TripView tripId={route.params.tripId} title={TITLE}>
          {(trip) => <Chat key={trip.id} trip={trip} />}
        </TripView>
      </ConciergeHostWrapper>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  gap: { height: 12 },
  list: { paddingHorizontal: 16, paddingTop: 16, paddingBottom: 8 },
  jump: { position: 'absolute', bottom: 12, alignSelf: 'center' },
});
