import { EXPERIENCE_COLLECTION_CATEGORY_BASE_FRAGMENT } from './experience-collection-category-base';

export const EXPERIENCES_LIST_RECORD_FRAGMENT = `
  ... on ExperiencesListRecord {
    id
    _modelApiKey
    displayType
    showAllText
    categories { ${EXPERIENCE_COLLECTION_CATEGORY_BASE_FRAGMENT} }
  }
`;
