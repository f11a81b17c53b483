/** What a travel advisor proposes for a trip, and the messages of the trip's chat. */
import type { CalendarDate } from '@core/services/time/calendar-date';
import type { FlightOffer } from '../flights/types';
import type { Hotel, HotelRoom } from '../hotels/types';
import type { ActivityType, ChatMessageSource, ChatMessageType, RecommendationReviewState } from './types';

/** A priced stay: the first rate of the hotel's first room is the one proposed. */
export interface HotelQuote {
  quoteId: string;
  stayDetails: { checkInDate: CalendarDate | string; checkOutDate: CalendarDate | string };
  hotelDetails: Hotel & { rooms?: HotelRoom[] };
}

export interface HotelRecommendation {
  /** The saved item's id, a number written as text. */
  id: string;
  state?: RecommendationReviewState;
  quoteDetails: HotelQuote;
}

export interface FlightRecommendation {
  /** The saved item's id. */
  id: string;
  state?: RecommendationReviewState;
  /** `totalAmount` is in the offer's own currency; `fxRateToUSD` converts it. */
  offerDetails: FlightOffer;
}

export interface ActivityRecommendation {
  id: string;
  state?: RecommendationReviewState;
  /** Activities that share it are alternatives of one another. */
  activityGroupId?: string | null;
  /** The option of its group that the advisor prefers. */
  recommended?: boolean;
  activityDetails: {
    id?: string;
    title?: string;
    activityType?: ActivityType;
    imageUrl?: string | null;
    latitude?: number | null;
    longitude?: number | null;
    placeId?: string | null;
  };
}

interface ChatMessageBase {
  messageId: string;
  /** The id of the thread's first message; absent, null or its own id on that message. */
  messageThreadId?: string | null;
  messageSource: ChatMessageSource;
  /** An ISO 8601 instant. */
  sendTime: string;
}

/** One message between a member and the advisor of a trip. */
export type TripChatMessage = ChatMessageBase &
  (
    | { messageType: typeof ChatMessageType.TEXT; message: { text: string } }
    /** A note on a planned activity. */
    | { messageType: typeof ChatMessageType.ITEM_NOTE; message: { text: string; itemId: string } }
    | { messageType: typeof ChatMessageType.HOTEL_RECOMMENDATION; message: { text?: string; quoteDetails: HotelQuote } }
    | {
        messageType: typeof ChatMessageType.FLIGHT_RECOMMENDATION;
        message: { text?: string; offerDetails: FlightOffer };
      }
  );

/** A page of a trip's chat, oldest message first. */
export interface TripChatPage {
  messages: TripChatMessage[];
  /** There are earlier messages. */
  hasMore?: boolean;
  advisor?: { name: string } | null;
}
