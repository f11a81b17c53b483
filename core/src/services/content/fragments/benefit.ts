import { ICON_FRAGMENT } from './icon';

export const BENEFIT_FRAGMENT = `
  ... on BenefitRecord {
    id
    _modelApiKey
    title
    description
    icon { ${ICON_FRAGMENT} }
  }
`;
