export const EXPERIENCES_LIST_VARIANT_RECORD_FRAGMENT = `
  ... on ExperienceCollectionVariantRecord {
    id
    _modelApiKey
    variantIdentifier
    variantMax
    variantMin
    createdAt
    timedInventoryAvailability { quantity datetime id }
  }
`;
