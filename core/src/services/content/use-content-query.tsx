import { HOUR_MS } from '@core/services/time/durations';
import { onRetryFailed } from '@platform/connectivity/failed-requests';
import { createContext, type ReactNode, useCallback, useContext, useEffect, useState } from 'react';
import {
  type ContentClient,
  type ContentError,
  type ContentResult,
  type ContentVariables,
  getClient,
} from './content-client';
import type { ContentDocument } from './graphql';

const CurrentClient = createContext<ContentClient | null>(null);

/** Gives the content client to every screen below. */
export function DatoProvider({ children }: { children: ReactNode }) {
  return <CurrentClient value={useDatoClient()}>{children}</CurrentClient>;
}

/** The content client for a screen that names it; the same one for the screen's whole life. */
export function useDatoClient(): ContentClient {
  const [client] = useState(getClient);
  return client;
}

export interface ContentQueryOptions {
  variables?: ContentVariables;
  /** While true nothing is sent and there is no data. */
  skip?: boolean;
  /** An earlier answer to the same question will do. */
  useCache?: boolean;
  client?: ContentClient;
}

export interface ContentQueryState<Data> {
  data: Data | undefined;
  loading: boolean;
  error: ContentError | undefined;
  refetch: () => void;
}

interface Answer extends ContentResult {
  question: string;
  turn: number;
}

/** The app stays open for days, and editors publish new offers and take old ones back. */
const CURRENT_MS = HOUR_MS;

/**
 * Asks the content service when the screen opens and whenever the question changes. What failed is asked for again when
 * the connection or the member returns, and so is what has grown old, which stays on screen meanwhile.
 */
export function useContentQuery<Data = unknown>(
  query: ContentDocument<Data>,
  { variables, skip = false, useCache = false, client }: ContentQueryOptions = {},
): ContentQueryState<Data> {
  const shared = useDatoClient();
  const provided = useContext(CurrentClient);
  const source = client ?? provided ?? shared;
  const [turn, setTurn] = useState(0);
  const [answer, setAnswer] = useState<Answer>();
  const parameters = JSON.stringify(variables ?? {});
  const question = `${parameters}\n${query}`;
  const cached = useCache && !skip ? source.read<Data>(query, variables) : undefined;
  const isAnswered = cached !== undefined && turn === 0;

  useEffect(() => {
    if (skip) return;
    let isWanted = true;
    let stopFollowing: (() => void) | undefined;
    function askAgainAfter(time: number) {
      stopFollowing = onRetryFailed((sentBefore) => time <= sentBefore && ask());
    }
    function ask() {
      const sentAt = Date.now();
      stopFollowing?.();
      void source.request(query, JSON.parse(parameters)).then((result) => {
        if (!isWanted) return;
        setAnswer((last) => {
          const isSameQuestion = last?.question === question;
          // A refresh that nobody asked for fails without a word.
          if (result.error && isSameQuestion && last.turn === turn && !last.error) return last;
          // What is on screen outlives a refresh that fails.
          const data = result.error && isSameQuestion ? last.data : result.data;
          return { ...result, data, question, turn };
        });
        // Until it succeeds, the failure stays as it is: a page that loads again could lose what was typed in it.
        askAgainAfter(result.error ? sentAt : sentAt + CURRENT_MS);
      });
    }
    const oldAt = isAnswered ? source.askedAt(query, JSON.parse(parameters)) + CURRENT_MS : 0;
    if (Date.now() < oldAt) askAgainAfter(oldAt);
    else ask();
    return () => {
      isWanted = false;
      stopFollowing?.();
    };
  }, [source, query, parameters, question, turn, skip, isAnswered]);

  // While the same question is asked again its last answer stays; another question starts from nothing.
  const current = !skip && answer?.question === question ? answer : undefined;
  return {
    data: (current?.data as Data | undefined) ?? cached,
    loading: !skip && !isAnswered && current?.turn !== turn,
    error: isAnswered ? undefined : current?.error,
    // The same function for the screen's life, as readers of the housing copy are promised.
    refetch: useCallback(() => setTurn((last) => last + 1), []),
  };
}
