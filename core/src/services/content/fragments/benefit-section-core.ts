import { TAG_NAME_FRAGMENT } from './tag';

export const BENEFIT_SECTION_CORE_FRAGMENT = `
  ... on BenefitSectionRecord {
    id
    _modelApiKey
    slug
    rank
    tags { ${TAG_NAME_FRAGMENT} }
  }
`;
