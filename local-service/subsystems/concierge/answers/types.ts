import type { ConciergeMessageCard } from '@core/features/concierge/types';
import type { Exchange } from '../../../kit/types.ts';

/** A member's message, with the request that brought it. */
export interface Question extends Exchange {
  /** In lower case, without accents. */
  text: string;
  /** The id of the merchant whose page the member came from, in this conversation. */
  pickupId?: string;
  /** What "the second one" was in an earlier answer, unless it is a merchant. */
  picked?: ConciergeMessageCard;
  attachmentCount: number;
}

export interface Reply {
  /** Markdown. */
  text: string;
  cards?: ConciergeMessageCard[];
  /** Hands the member on after the text. */
  escalation?: 'live' | 'ticket' | 'cx_agent';
}

export interface Answerer {
  /** Names the conversation in the history. */
  topic: string;
  /** The status lines while the concierge works. */
  thinking: string[];
  matches: RegExp | ((question: Question) => boolean);
  /** Reads the world and changes nothing: the member acts on a card, with that screen's own checks. */
  reply: (question: Question) => Reply;
}
