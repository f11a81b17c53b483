export const EXPERIENCE_COLLECTION_CATEGORY_BASE_FRAGMENT = `
  ... on ExperienceCollectionCategoryRecord {
    id
    _modelApiKey
    map { latitude longitude }
    name
    groupIdentifiers { id identifier }
    label
  }
`;
