import { HTTP_CONFIG } from '@core/services/config/network-config';
import type { Client, CombinedError } from 'urql';
import { type ContentSource, getContentSource, setRejectedDatoConfigs } from './config-override';
import type { DatoConfig } from './dato-configs';
import type { ContentDocument } from './graphql';
import { loadQueryLibrary } from './query-library';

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

async function makeTransport({ url, token, 'X-Environment': environment }: DatoConfig): Promise<Client> {
  const { Client, fetchExchange } = await loadQueryLibrary();
  return new Client({
    url,
    exchanges: [fetchExchange],
    preferGetMethod: false,
    fetchOptions: {
      headers: { Authorization: `Bearer ${token}`, ...(environment ? { 'X-Environment': environment } : {}) },
    },
  });
}

function toContentError({ networkError, graphQLErrors, response }: CombinedError): ContentError {
  const status = (response as Response | undefined)?.status ?? 0;
  return {
    ...(status >= 400 ? { httpError: { status } } : {}),
    ...(status < 400 && networkError ? { fetchError: { name: networkError.name, message: networkError.message } } : {}),
    ...(graphQLErrors.length > 0 ? { graphQLErrors } : {}),
  };
}

const isRefusal = ({ httpError }: ContentError) => httpError?.status === 401 || httpError?.status === 403;

/** Sends content queries and remembers their answers. It never fails: what goes wrong arrives in `error`. */
export class ContentClient {
  private transport: Promise<Client> | undefined;
  private readonly answers = new Map<string, unknown>();

  constructor(readonly source: ContentSource) {}

  async request<Data = unknown>(
    query: ContentDocument<Data>,
    variables: ContentVariables = {},
  ): Promise<ContentResult<Data>> {
    // A screen keeps its client, but the configuration may have changed since.
    const client = getClient();
    if (client !== this) return client.request<Data>(query, variables);
    try {
      const result = await this.send<Data>(query, variables);
      if (result.data) this.answers.set(keyOf(query, variables), result.data);
      const { override } = this.source;
      if (!override || !result.error || !isRefusal(result.error)) return result;
      setRejectedDatoConfigs(override);
      return getClient().request<Data>(query, variables);
    } catch (failure) {
      const { name, message } = failure as Error;
      return { error: { fetchError: { name, message } } };
    }
  }

  /** The last answer to the same query with the same variables. */
  read<Data = unknown>(query: ContentDocument<Data>, variables: ContentVariables = {}): Data | undefined {
    return getClient().answers.get(keyOf(query, variables)) as Data | undefined;
  }

  private async send<Data>(query: string, variables: ContentVariables): Promise<ContentResult<Data>> {
    this.transport ??= makeTransport(this.source.config);
    // A build that is offline can't load the library; the next query tries again.
    this.transport.catch(() => {
      this.transport = undefined;
    });
    const client = await this.transport;
    const abort = new AbortController();
    // It lasts until the answer is complete: one that stops half-way ends like one that never comes.
    const timer = setTimeout(() => abort.abort(new Error('Request timed out')), HTTP_CONFIG.REQUEST_TIMEOUT);
    const fetchInTime: typeof fetch = (input, init) => fetch(input, { ...init, signal: abort.signal });
    const { data, error } = await client.query<Data>(query, variables, { fetch: fetchInTime }).toPromise();
    clearTimeout(timer);
    return error ? { error: toContentError(error) } : { data };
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
