import { ROUTE_FRAGMENT } from './route';

export const CHECKLIST_ITEM_FRAGMENT = `
  ... on ChecklistItemRecord {
    _modelApiKey
    id
    description
    title
    ctaRoute { ${ROUTE_FRAGMENT} }
  }
`;
