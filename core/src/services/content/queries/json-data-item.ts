import { graphql } from '../graphql';

/** A free-form JSON value, found by its content id: "housing-copy", "checkout-copy" … */
export const GET_JSON_DATA_ITEM_QUERY = graphql<{ jsonDataItem?: { data?: unknown; id: string } | null }>(`
  query GetJsonDataItem($contentId: String!) {
    jsonDataItem(filter: { contentId: { eq: $contentId } }) {
      data
      id
    }
  }
`);
