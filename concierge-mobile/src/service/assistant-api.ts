import type {
  ConciergeInfo,
  ConciergeSearchResult,
  DeeplinkContext,
  SuggestedPrompt,
} from '@core/features/concierge/types';
import { path } from '@core/services/network/path';
import { resolveFallbackSuggestedPrompts } from '../fallback-prompts';
import { conciergeBootstrapped, selectConcierge } from '../state';
import { type ConciergeThunk, zelkConciergeApi } from './api';
import { unwrapList } from './pages';

const DEFAULT_PROMPT_COUNT = 10;

export interface TranscribeArgs {
  /** In the browser. */
  audioBlob?: Blob;
  /** On phones. */
  audioUri?: string;
  audioFileName?: string;
  audioContentType?: string;
  signal?: AbortSignal;
}

function audioForm({ audioBlob, audioUri, audioFileName, audioContentType }: TranscribeArgs): FormData | null {
  const form = new FormData();
  if (audioBlob && audioFileName) form.append('file', audioBlob, audioFileName);
  else if (audioBlob) form.append('file', audioBlob);
  else if (audioUri) form.append('file', { uri: audioUri, name: audioFileName, type: audioContentType } as never);
  else return null;
  return form;
}

export const assistantApi = zelkConciergeApi.injectEndpoints({
  endpoints: (build) => ({
    bootstrapConcierge: build.query<ConciergeInfo, void>({
      query: () => '/bootstrap',
      async onQueryStarted(_args, { dispatch, queryFulfilled }) {
        const response = await queryFulfilled.catch(() => null);
        if (response?.data) dispatch(storeConciergeInfo(response.data));
      },
    }),

    getConciergeInfo: build.query<ConciergeInfo, { conciergeId: string }>({
      query: ({ conciergeId }) => path`/concierges/${conciergeId}`,
    }),

    resolveDeeplinkContext: build.query<DeeplinkContext, string>({
      query: (contextId) => path`/contexts/${contextId}`,
    }),

    /** `_uncached` only makes the argument unique. */
    // biome-ignore lint/suspicious/noConfusingVoidType: it lets callers leave the argument out.
    getSuggestedPrompts: build.query<{ prompts: SuggestedPrompt[] }, { count?: number; _uncached?: number } | void>({
      async queryFn(args, { getState }, _options, baseQuery) {
        const merchantType = selectConcierge(getState()).config?.merchantData?.type;
        const count = args?.count ?? DEFAULT_PROMPT_COUNT;
        const params = {
          ...(count !== DEFAULT_PROMPT_COUNT && { count: String(count) }),
          ...(merchantType && { merchantType }),
        };
        const result = await Promise.resolve(baseQuery({ url: '/prompts/suggested', params })).catch(() => null);
        const { prompts: sent } = (result?.data ?? {}) as { prompts?: SuggestedPrompt[] };
        const prompts = Array.isArray(sent) ? sent.filter((prompt) => prompt?.text) : [];
        if (prompts.length > 0) return { data: { prompts } };
        return { data: { prompts: [...resolveFallbackSuggestedPrompts(merchantType)] } };
      },
      providesTags: ['SuggestedPrompts'],
    }),

    /** Merchants near the member's home, and places in the app. */
    searchConcierge: build.query<ConciergeSearchResult[], { query: string }>({
      query: (params) => ({ url: '/search', params }),
      transformResponse: (response) =>
        unwrapList<ConciergeSearchResult>(response, 'results').filter((result) => result?.id),
    }),

    transcribeAudio: build.mutation<{ text: string }, TranscribeArgs>({
      async queryFn(args, _api, _options, baseQuery) {
        const body = audioForm(args);
        if (!body) {
          const message = 'transcribeAudio requires either audioBlob (web) or audioUri (mobile)';
          return { error: { code: 'INVALID_REQUEST', message } };
        }
        const { data, error } = await baseQuery({ url: '/transcribe', method: 'post', body, signal: args.signal });
        // A recording without words may have no text.
        if (!error) return { data: { text: '', ...(data as { text?: string } | undefined) } };
        if (error.code === 'ERR_CANCELED') {
          return { error: { code: 'ABORTED', message: 'Audio transcription was canceled' } };
        }
        return error.status === 422 ? { data: { text: '' } } : { error };
      },
    }),
  }),
});

function storeConciergeInfo(info: ConciergeInfo): ConciergeThunk {
  return (dispatch, getState) => {
    const conciergeId = info.id?.trim();
    if (!conciergeId || !selectConcierge(getState()).config) return;
    dispatch(
      assistantApi.util.upsertQueryEntries([{ endpointName: 'getConciergeInfo', arg: { conciergeId }, value: info }]),
    );
    dispatch(conciergeBootstrapped({ conciergeId }));
  };
}

export const {
  useBootstrapConciergeQuery,
  useGetConciergeInfoQuery,
  useGetSuggestedPromptsQuery,
  useResolveDeeplinkContextQuery,
} = assistantApi;
