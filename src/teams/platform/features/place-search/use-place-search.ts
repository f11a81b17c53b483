import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { easeNoDelete } from '@kit/motion/layout-animations';
import { randomUuid } from '@platform/random';
import { useState } from 'react';
import { LayoutAnimation } from 'react-native';

export interface PlaceSearchOptions<Place> {
  /** Any look-up that takes typed text, such as `fetchPlaceSuggestions`. */
  search: (query: string, sessionToken: string) => Promise<Place[]>;
  /** Shorter text isn't searched. Default: 2. */
  minLength?: number;
  /** The pause in typing before a search. Default: 300. */
  debounceMs?: number;
  /** The text of a place that was chosen earlier; it isn't searched until the member edits it. */
  initialText?: string;
}

type Results<Place> =
  | { status: 'idle' }
  | { status: 'searching' }
  | { status: 'failed'; error?: ZelkErrorDetails }
  | { status: 'done'; places: Place[] };

/** The state behind `PlaceSearchField`, for a screen that lays out the field and its results itself. */
export function usePlaceSearch<Place>({
  search,
  minLength = 2,
  debounceMs = 300,
  initialText = '',
}: PlaceSearchOptions<Place>) {
  const [entry, setEntry] = useState({ text: initialText, isTyped: false });
  const [sessionToken, setSessionToken] = useState(randomUuid);

  const query = entry.text.trim();
  const isActive = entry.isTyped && query.length >= minLength;
  const { answer, error, isAsking, retry } = useLatestAnswer(
    isActive && { query, sessionToken },
    async (question) => {
      const places = await search(question.query, question.sessionToken);
      LayoutAnimation.configureNext(easeNoDelete);
      return places;
    },
    { pause: debounceMs },
  );

  function getResults(): Results<Place> {
    if (!isActive) return { status: 'idle' };
    if (isAsking) return { status: 'searching' };
    return answer ? { status: 'done', places: answer } : { status: 'failed', error: error ? format(error) : undefined };
  }

  return {
    text: entry.text,
    results: getResults(),
    setText: (text: string) => setEntry({ text, isTyped: true }),
    retry,
    /** Shows the chosen place's text and starts a new session. Returns the token for that place's details look-up. */
    finish(text: string): string {
      setEntry({ text, isTyped: false });
      setSessionToken(randomUuid());
      return sessionToken;
    },
  };
}
