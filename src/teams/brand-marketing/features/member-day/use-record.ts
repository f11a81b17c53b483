import type { ContentDocument } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { VELLORA_HUB_QUERY, VELLORA_OFFERS_QUERY } from './content';

/** A record of the content service as `QueryView` reads it. Null when the service doesn't have it. */
export function useRecord<Data, Record>(
  query: ContentDocument<Data>,
  pick: (data: Data) => Record,
  variables?: { [name: string]: string },
) {
  const { data, loading, error, refetch } = useContentQuery(query, { variables });
  // Nulls are removed from answers.
  const record = data && ((pick(data) ?? null) as Record);
  return { currentData: record, isError: Boolean(error), error, isFetching: loading, refetch };
}

export const useVelloraHub = () => useRecord(VELLORA_HUB_QUERY, ({ velloraHub }) => velloraHub);

export const useVelloraOffers = () => useRecord(VELLORA_OFFERS_QUERY, ({ allVelloraOffers }) => allVelloraOffers ?? []);
