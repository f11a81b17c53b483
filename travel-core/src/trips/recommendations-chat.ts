/** The threads of an advisor chat, and where its messages lead. */
import type { TripChatMessage } from './recommendations';
import { findRecommendedItem } from './recommendations-groups';
import { ChatMessageSource, ChatMessageType, type ItineraryItem } from './types';

export interface TripChatThread {
  threadId: string;
  rootMessage: TripChatMessage;
  replyCount: number;
  lastReplyTime: string;
  lastMessage: TripChatMessage;
}

/** The advisor's note may arrive a second time, as a plain text sent within this time. */
const COMPANION_NOTE_WINDOW_MS = 1000;

const timeOf = ({ sendTime }: TripChatMessage) => Date.parse(sendTime);
const sortByTime = (messages: readonly TripChatMessage[]) => messages.toSorted((a, b) => timeOf(a) - timeOf(b));

/** What the advisor wrote about a recommendation or an activity. */
export const getAdvisorNote = ({ messageType, message }: TripChatMessage): string | undefined =>
  messageType === ChatMessageType.TEXT ? undefined : message.text || undefined;

const isThreadStart = ({ messageId, messageThreadId }: TripChatMessage) =>
  !messageThreadId || messageThreadId === messageId;

/**
 * Moves the replies to a companion text into the thread of the note that it repeats, and drops the text. Changes
 * `threads`, and returns where each removed thread went.
 */
function mergeCompanionTextThreads(threads: Map<string, TripChatMessage[]>): Map<string, string> {
  const companionThreadMap = new Map<string, string>();
  const notes = [...threads].flatMap(([threadId, messages]) =>
    messages.flatMap((message) => {
      const note = message.messageSource === ChatMessageSource.FROM_ADVISOR && getAdvisorNote(message);
      return note ? { note, threadId, time: timeOf(message) } : [];
    }),
  );
  /** The note's own thread may have been merged before. */
  const findRemaining = (threadId: string): string => {
    const next = companionThreadMap.get(threadId);
    return next === undefined ? threadId : findRemaining(next);
  };

  for (const [threadId, messages] of threads) {
    const oldest = sortByTime(messages)[0];
    if (oldest?.messageType !== ChatMessageType.TEXT || oldest.messageSource !== ChatMessageSource.FROM_ADVISOR)
      continue;
    if (!isThreadStart(oldest)) continue;
    const match = notes.find(
      ({ note, threadId: noteThreadId, time }) =>
        noteThreadId !== threadId &&
        note === oldest.message.text &&
        Math.abs(time - timeOf(oldest)) < COMPANION_NOTE_WINDOW_MS,
    );
    const target = match && findRemaining(match.threadId);
    if (!target || target === threadId) continue;
    threads.get(target)?.push(...messages.filter(({ messageId }) => messageId !== oldest.messageId));
    companionThreadMap.set(threadId, target);
  }
  for (const threadId of companionThreadMap.keys()) threads.delete(threadId);
  return new Map([...companionThreadMap.keys()].map((threadId) => [threadId, findRemaining(threadId)]));
}

function findThreadRootMessage(sorted: readonly TripChatMessage[], threadId: string): TripChatMessage | undefined {
  return (
    sorted.find(({ messageId }) => messageId === threadId) ??
    sorted.find(({ messageType }) => messageType !== ChatMessageType.TEXT) ??
    sorted[0]
  );
}

export function groupMessagesByThread(messages: readonly TripChatMessage[]) {
  const groups = new Map<string, TripChatMessage[]>();
  for (const message of messages) {
    const threadId = message.messageThreadId ?? message.messageId;
    const group = groups.get(threadId);
    if (group) group.push(message);
    else groups.set(threadId, [message]);
  }
  const companionThreadMap = mergeCompanionTextThreads(groups);
  const threads = [...groups].flatMap(([threadId, group]): TripChatThread[] => {
    const sorted = sortByTime(group);
    const rootMessage = findThreadRootMessage(sorted, threadId);
    const lastMessage = sorted.at(-1);
    if (!rootMessage || !lastMessage) return [];
    const { sendTime: lastReplyTime } = lastMessage;
    return [{ threadId, rootMessage, replyCount: sorted.length - 1, lastReplyTime, lastMessage }];
  });
  return { threads, companionThreadMap };
}

/** The messages to show, newest first. A text that only repeats a note is left out. */
export function listChatMessages(messages: readonly TripChatMessage[]): TripChatMessage[] {
  const { companionThreadMap } = groupMessagesByThread(messages);
  return sortByTime(messages.filter(({ messageId }) => !companionThreadMap.has(messageId))).reverse();
}

/** What a message from the advisor has to show. */
export function getAgentMessageData(message: TripChatMessage) {
  const text =
    message.messageType === ChatMessageType.TEXT || message.messageType === ChatMessageType.ITEM_NOTE
      ? message.message.text
      : undefined;
  const hotel =
    message.messageType === ChatMessageType.HOTEL_RECOMMENDATION
      ? message.message.quoteDetails?.hotelDetails
      : undefined;
  const flight =
    message.messageType === ChatMessageType.FLIGHT_RECOMMENDATION ? message.message.offerDetails : undefined;
  return { text, hotel, flight, messageHasContent: Boolean(text || hotel || flight) };
}

/** The path of the recommendation that a message is about; none once it has left the trip. */
export function getRecommendationPathFromThreadMessage(
  message: TripChatMessage,
  items: readonly ItineraryItem[],
  tripId: string,
  pathPrefix: string,
): string | undefined {
  const toPath = (kind: string, id: string) => `${pathPrefix}/${tripId}/recommendation/${kind}/${id}`;
  if (message.messageType === ChatMessageType.ITEM_NOTE) return toPath('activity', message.message.itemId);
  const item = findRecommendedItem(message, items);
  if (item?.hotelRecommendation) return toPath('hotel', item.hotelRecommendation.id);
  return item?.flightRecommendation ? toPath('flight', item.flightRecommendation.id) : undefined;
}
