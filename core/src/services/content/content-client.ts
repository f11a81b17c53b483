import { HTTP_CONFIG } from '@core/services/config/network-config';
import { withoutNulls } from '@core/services/network/without-nulls';
import { copyWithStructuralSharing } from '@reduxjs/toolkit/query';
import { type ContentSource, getContentSource, setRejectedDatoConfigs } from './config-override';
import type { DatoConfig } from './dato-configs';
import type { ContentDocument } from './graphql';

/** What went wrong with a query; only the members that the failure needs. */
export interface ContentError {
  /** The request did not complete. */
  fetchError?: { name: string; message: string };
  /** The service answered with an HTTP error. */
  httpError?: { status: number };
  graphQLErrors?: { message: string }[];
}

export interface ContentResult<Data = unknown> {
  data?: Data;
  error?: ContentError;
}

export type ContentVariables = Record<string, unknown>;

interface Answer {
  data?: object | null;
  errors?: { message: string }[];
}

interface KeptAnswer {
  data: unknown;
  /** When it was asked for. */
  askedAt: number;
}

/** A request that hangs ends like one that failed. */
async function post(
  { url, token, 'X-Environment': environment }: DatoConfig,
  query: string,
  variables: ContentVariables,
): Promise<ContentResult> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(new Error('Request timed out')), HTTP_CONFIG.REQUEST_TIMEOUT);
  try {
    const response = await fetch(url, {
      method: 'POST',
      headers: {
        accept: 'application/json',
        authorization: `Bearer ${token}`,
        'content-type': 'application/json',
        ...(environment ? { 'X-Environment': environment } : {}),
      },
      body: JSON.stringify({ query, variables }),
      signal: abort.signal,
    });
    if (response.status >= 400) return { error: { httpError: { status: response.status } } };
    const { data, errors } = (await response.json()) as Answer;
    return errors?.length ? { error: { graphQLErrors: errors } } : { data: withoutNulls(data) ?? undefined };
  } finally {
    clearTimeout(timer);
  }
}

const isRefusal = ({ httpError }: ContentError) => httpError?.status === 401 || httpError?.status === 403;

/** Sends content queries and remembers their answers. It never fails: what goes wrong arrives in `error`. */
export class ContentClient {
  private readonly answers = new Map<string, KeptAnswer>();
  private readonly running = new Map<string, Promise<ContentResult>>();

  constructor(readonly source: ContentSource) {}

  async request<Data = unknown>(
    query: ContentDocument<Data>,
    variables: ContentVariables = {},
  ): Promise<ContentResult<Data>> {
    // A screen keeps its client, but the configuration may have changed since.
    const client = getClient();
    if (client !== this) return client.request<Data>(query, variables);
    // Several parts of a screen may ask the same at once.
    const key = keyOf(query, variables);
    const running = this.running.get(key) ?? this.send(key, query, variables);
    this.running.set(key, running);
    return running as Promise<ContentResult<Data>>;
  }

  private async send(key: string, query: string, variables: ContentVariables): Promise<ContentResult> {
    const askedAt = Date.now();
    try {
      const result = await post(this.source.config, query, variables);
      if (result.data) {
        // What is the same as before stays the same record, so a screen that asks again changes only with its content.
        result.data = copyWithStructuralSharing(this.answers.get(key)?.data, result.data);
        this.answers.set(key, { data: result.data, askedAt });
      }
      const { override } = this.source;
      if (!override || !result.error || !isRefusal(result.error)) return result;
      setRejectedDatoConfigs(override);
      return await getClient().request(query, variables);
    } catch (failure) {
      const { name, message } = failure as Error;
      return { error: { fetchError: { name, message } } };
    } finally {
      this.running.delete(key);
    }
  }

  clearCache() {
    this.answers.clear();
  }

  /** The last answer to the same query with the same variables. */
  read<Data = unknown>(query: ContentDocument<Data>, variables: ContentVariables = {}): Data | undefined {
    return getClient().answers.get(keyOf(query, variables))?.data as Data | undefined;
  }

  /** When the answer that `read` gives was asked for; 0 without one. */
  askedAt(query: string, variables: ContentVariables = {}): number {
    return getClient().answers.get(keyOf(query, variables))?.askedAt ?? 0;
  }
}

const keyOf = (query: string, variables: ContentVariables) => `${query}\n${JSON.stringify(variables)}`;

let current: ContentClient | undefined;

/** The one client of the configuration that counts now. */
export function getClient(): ContentClient {
  const source = getContentSource();
  if (!current || JSON.stringify(current.source) !== JSON.stringify(source)) current = new ContentClient(source);
  return current;
}
