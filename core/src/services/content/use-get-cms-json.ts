import { graphql } from './graphql';
import { useContentQuery } from './use-content-query';

export const GET_CMS_JSON_BY_CONTENT_ID_QUERY = graphql<{ allJsonDataItems?: { data?: unknown }[] | null }>(`
  query GetCmsJsonByIdQuery($contentId: String!) {
    allJsonDataItems(filter: { contentId: { eq: $contentId } }) { data }
  }
`);

/** A free-form JSON record of the content service. Nothing checks that it has the shape of `Data`. */
export function useGetCmsJson<Data = unknown>(contentId: string) {
  const { data, loading, error, refetch } = useContentQuery(GET_CMS_JSON_BY_CONTENT_ID_QUERY, {
    variables: { contentId },
    skip: !contentId,
    useCache: true,
  });
  return { data: data?.allJsonDataItems?.[0]?.data as Data | undefined, loading, error, refetch };
}
