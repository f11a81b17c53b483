import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { format } from '@core/services/errors/zelk-error';
import type { ErrorCTA, TravelApiPattern } from './codes';

/** What the content service says about one error code. */
export interface CmsErrorMessage {
  /** The API path that the message belongs to. */
  api: string;
  errorCode: string;
  httpErrorCode: string;
  title: string;
  body: string;
  cta: ErrorCTA;
  ctaText: string;
  contactUsEmail?: string | null;
}

const FIELDS = 'cta errorCode httpErrorCode title contactUsEmail body api ctaText';

export const TRAVEL_ERROR_MESSAGES_QUERY = graphql<{ allErrorMessages: CmsErrorMessage[] }>(`
  query travelErrorMessages($apiPattern: String!) {
    allErrorMessages(first: 100, filter: { api: { matches: { pattern: $apiPattern, caseSensitive: false } } }) {
      ${FIELDS}
    }
  }
`);

export const ERROR_MESSAGES_QUERY = graphql<Record<'page1' | 'page2', CmsErrorMessage[] | null>>(`
  query allErrorMessages {
    page1: allErrorMessages(first: 100) { ${FIELDS} }
    page2: allErrorMessages(first: 100, skip: 100) { ${FIELDS} }
  }
`);

function findMessage(messages: CmsErrorMessage[] | undefined, err: unknown) {
  const { code } = format(err);
  // A message without a text would leave the member without a reason.
  return messages?.find(({ errorCode, body }) => errorCode === code && body);
}

/** The messages of one API. While they load, or when they fail to, the lookup finds nothing. */
export function useTravelCmsErrors({ apiPattern }: { apiPattern: TravelApiPattern }) {
  const query = useContentQuery(TRAVEL_ERROR_MESSAGES_QUERY, { variables: { apiPattern }, useCache: true });
  const messages = query.data?.allErrorMessages;
  return { ...query, getErrorMessageForCode: (err: unknown) => findMessage(messages, err) };
}

/** The messages of every API, up to 200. */
export function useErrorMessages() {
  const { data: pages, ...query } = useContentQuery(ERROR_MESSAGES_QUERY, { useCache: true });
  const data = pages && { allErrorMessages: [...(pages.page1 ?? []), ...(pages.page2 ?? [])] };
  return { ...query, data, getErrorMessageForCode: (err: unknown) => findMessage(data?.allErrorMessages, err) };
}
