import { graphql } from '../graphql';
import type { EditorialTextRecord } from '../records';

export const EDITORIAL_TEXT_RECORD_FRAGMENT = `
  ... on EditorialTextRecord {
    id
    _modelApiKey
    text
  }
`;

export const EditorialTextRecordFragment = graphql<EditorialTextRecord>(`
  fragment EditorialTextRecordFields on EditorialTextRecord {
    id
    _modelApiKey
    text
  }
`);
