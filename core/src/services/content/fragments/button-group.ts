import { INLINE_BUTTON_FRAGMENT } from './inline-button';

export const BUTTON_GROUP_RECORD_FRAGMENT = `
  ... on ButtonGroupRecord {
    _modelApiKey
    id
    displayType
    buttons { ${INLINE_BUTTON_FRAGMENT} }
  }
`;
