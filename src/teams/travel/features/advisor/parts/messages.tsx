import { LinkifiedText } from '@concierge/message/text';
import { openLink } from '@core/services/links/open-link';
import { type CalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { useToday } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Caret } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Body, Heading } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import type { FlightOffer } from '@travel/flights/types';
import { tripPlannerStrings } from '@travel/texts/trips';
import type { TripChatMessage } from '@travel/trips/recommendations';
import { getAdvisorNote, getAgentMessageData } from '@travel/trips/recommendations-chat';
import { getFlightRecDetails, getHotelRecDetails } from '@travel/trips/recommendations-details';
import { findNotedActivity, isRecommendationOnTrip } from '@travel/trips/recommendations-groups';
import { ChatMessageSource, ChatMessageType, type ItineraryItem } from '@travel/trips/types';
import { createContext, memo, type ReactNode, useContext } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { getNodeIcon } from '../../../parts/timeline';
import { FlightRecLegs } from './cards';

/** The free space on the far side of a message. */
export const MESSAGE_PADDING = 40;
const MAX_CARD_WIDTH = 320;

/** "3:04 PM", or "Mar 3, 3:04 PM" on another day. */
export const formatMessageTimestamp = (sendTime: Date, today: CalendarDate): string =>
  formatDate(sendTime, toCalendarDate(sendTime) === today ? 'h:mm A' : 'MMM D, h:mm A');

function Timestamp({ sendTime }: { sendTime: string }) {
  const today = useToday();
  return sendTime ? <Secondary.Xs>{formatMessageTimestamp(new Date(sendTime), today)}</Secondary.Xs> : null;
}

function MessageWrapper({ isUserMessage, children }: { isUserMessage: boolean; children: ReactNode }) {
  const styles = useThemedStyles(themedStyles);
  return <View style={[styles.row, isUserMessage ? styles.atEnd : styles.atStart]}>{children}</View>;
}

function UserMessage({ message }: { message: TripChatMessage }) {
  const styles = useThemedStyles(themedStyles);
  if (message.messageType !== ChatMessageType.TEXT) return null;
  return (
    <View style={styles.user}>
      <View style={[styles.bubble, styles.userBubble]}>
        <LinkifiedText
          isOwn
          selectable
          text={message.message.text}
          color="element/foreground/content/inverse/inverse-on-surface"
          onLinkPress={(url) => void openLink(url)}
        />
      </View>
      <Timestamp sendTime={message.sendTime} />
    </View>
  );
}

interface AgentMessageProps {
  message: TripChatMessage;
  /** Opens what the message recommends. */
  onOpen: (message: TripChatMessage) => void;
}

function RecommendedHotel({ message }: { message: TripChatMessage }) {
  const styles = useThemedStyles(themedStyles);
  const isWidestText = useIsWidestText();
  if (message.messageType !== ChatMessageType.HOTEL_RECOMMENDATION) return null;
  const { hotelDetails, stayDetails } = message.message.quoteDetails;
  const [room] = hotelDetails.rooms ?? [];
  const { checkInDate, checkOutDate } = stayDetails;
  const details = getHotelRecDetails(hotelDetails, room, room?.rates[0], checkInDate, checkOutDate);
  return (
    <View style={styles.hotel}>
      {!isWidestText && <CoreImage source={{ uri: details.hotelImage }} style={styles.picture} alt="" />}
      <View style={styles.details}>
        <Strong.Xxs>{details.hotelName}</Strong.Xxs>
        <View style={styles.facts}>
          {hotelDetails.rating ? (
            <View style={styles.line}>
              <Icon token="star-fill" size="content-2xs-h" color={SECONDARY_COLOR} />
              <Secondary.Xs>{hotelDetails.rating}</Secondary.Xs>
            </View>
          ) : null}
          <Secondary.Xs>{details.minimalTimelineText}</Secondary.Xs>
        </View>
        <Secondary.Xs tabular>{details.perNightPriceText}</Secondary.Xs>
      </View>
    </View>
  );
}

interface Proposal {
  items: readonly ItineraryItem[];
  /** False while the items may be older than the latest message. */
  isCurrent: boolean;
}

/** What messages may refer to. Its changes reach the cards, although a message itself is drawn only once. */
export const ProposalContext = createContext<Proposal>({ items: [], isCurrent: false });

/** The activity that a note is about. */
function NotedActivity({ message, onOpen }: AgentMessageProps) {
  const styles = useThemedStyles(themedStyles);
  const item = findNotedActivity(message, useContext(ProposalContext).items);
  if (!item?.activity) return null;
  return (
    <PressTarget
      role="button"
      onPress={() => onOpen(message)}
      style={[styles.card, styles.activity]}
      pressedStyle={styles.pressed}
    >
      <Icon token={getNodeIcon(item)} size="content-xs" color={SECONDARY_COLOR} />
      <Strong.Xxs style={styles.activityTitle}>{item.activity.title}</Strong.Xxs>
      <Caret />
    </PressTarget>
  );
}

function GoneNotice({ message }: { message: TripChatMessage }) {
  const { items, isCurrent } = useContext(ProposalContext);
  if (!isCurrent || isRecommendationOnTrip(message, items)) return null;
  return <Secondary.Xs>No longer in your proposal</Secondary.Xs>;
}

const KINDS: string[] = Object.values(ChatMessageType);

function FlightTotal({ offer }: { offer: FlightOffer }) {
  const { costCash } = getFlightRecDetails(offer);
  return costCash ? <Strong.Xxs tabular>{costCash} total</Strong.Xxs> : null;
}

function AgentMessage({ message, onOpen }: AgentMessageProps) {
  const styles = useThemedStyles(themedStyles);
  const width = Math.min(useWindowDimensions().width - 2 * MESSAGE_PADDING - 44, MAX_CARD_WIDTH);
  const { text, hotel, flight, messageHasContent } = getAgentMessageData(message);
  const isUnknownKind = !KINDS.includes(message.messageType);
  if (!messageHasContent && !isUnknownKind) return null;
  const shownText = text ?? getAdvisorNote(message) ?? (isUnknownKind && 'Update the app to see this message.');
  return (
    <View style={styles.agent}>
      <View style={styles.avatar}>
        <Icon token="user-regular" size="content-xs" color={SECONDARY_COLOR} />
      </View>
      <View style={styles.agentColumn}>
        {shownText ? (
          <View style={[styles.bubble, styles.agentBubble]}>
            <LinkifiedText selectable text={shownText} onLinkPress={(url) => void openLink(url)} />
          </View>
        ) : null}
        {(hotel || flight) && (
          <PressTarget
            role="button"
            onPress={() => onOpen(message)}
            style={[styles.card, { width }]}
            pressedStyle={styles.pressed}
          >
            {hotel && <RecommendedHotel message={message} />}
            {flight && (
              <View style={styles.flight}>
                <FlightRecLegs offer={flight} />
                <FlightTotal offer={flight} />
              </View>
            )}
          </PressTarget>
        )}
        {(hotel || flight) && <GoneNotice message={message} />}
        <NotedActivity message={message} onOpen={onOpen} />
        <View style={styles.agentTime}>
          <Timestamp sendTime={message.sendTime} />
        </View>
      </View>
    </View>
  );
}

/** Messages don't change, so each is drawn once. */
export const MessageBubble = memo(
  function MessageBubble({ message, onOpen }: AgentMessageProps) {
    const isUserMessage = message.messageSource === ChatMessageSource.FROM_USER;
    return (
      <MessageWrapper isUserMessage={isUserMessage}>
        {isUserMessage ? <UserMessage message={message} /> : <AgentMessage message={message} onOpen={onOpen} />}
      </MessageWrapper>
    );
  },
  (former, next) => former.message.messageId === next.message.messageId,
);

export function SentMessageError() {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.sendError}>
      <Icon token="info-regular" size="content-2xs-h" color="validation/foreground/content/error" />
      <Body.Xs role="alert" color="validation/foreground/content/error" style={{ flexShrink: 1 }}>
        Error sending message
      </Body.Xs>
    </View>
  );
}

interface AdvisorActivatedProps {
  city?: string;
  /** The city follows. */
  text: string;
}

export function AdvisorActivated({ city, text }: AdvisorActivatedProps) {
  const styles = useThemedStyles(themedStyles);
  if (!city || !text) return <View />;
  return (
    <View style={styles.activated}>
      <Icon token="check-circle-fill" size="content-lg" color="action/foreground/content/context" />
      <Heading.Xs color="action/foreground/content/context" style={styles.centered}>
        {text} {city}
      </Heading.Xs>
    </View>
  );
}

export function ReplyTimeNotice() {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.notice}>
      <Icon token="clock-regular" size="content-2xs-h" color={SECONDARY_COLOR} />
      <Secondary.Xs style={{ flexShrink: 1 }}>{tripPlannerStrings.ADVISOR_REPLY_TIME_NOTICE}</Secondary.Xs>
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  row: { flexDirection: 'row', alignItems: 'center' },
  atStart: { justifyContent: 'flex-start', paddingRight: MESSAGE_PADDING },
  atEnd: { justifyContent: 'flex-end', paddingLeft: MESSAGE_PADDING },
  user: { flexShrink: 1, alignItems: 'flex-end', gap: 4 },
  bubble: { borderRadius: 16, paddingVertical: 10, paddingHorizontal: 14 },
  userBubble: {
    borderBottomRightRadius: 4,
    backgroundColor: 'theme:element/background/inverse/inverse-container',
  },
  agent: { flexShrink: 1, flexDirection: 'row', gap: 12 },
  avatar: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'theme:element/background/container',
  },
  agentColumn: { flexShrink: 1, alignItems: 'flex-start', gap: 6 },
  agentBubble: { borderBottomLeftRadius: 4, backgroundColor: 'theme:element/background/container-high' },
  agentTime: { paddingLeft: 6 },
  card: {
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:element/background/surface',
  },
  activity: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: 12,
  },
  activityTitle: { flexShrink: 1 },
  pressed: { opacity: 0.8 },
  hotel: { flexDirection: 'row', alignItems: 'stretch' },
  picture: { width: 92, minHeight: 92 },
  details: { flex: 1, justifyContent: 'center', gap: 4, padding: 12 },
  /** The dates move below the rating where the card is narrow. */
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  flight: { gap: 12, padding: 14 },
  sendError: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 4, paddingRight: 20 },
  activated: { alignItems: 'center', gap: 8, paddingTop: 48 },
  centered: { textAlign: 'center' },
  notice: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4, paddingVertical: 8 },
});
