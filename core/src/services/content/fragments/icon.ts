export const ICON_FRAGMENT = `
  ... on IconRecord {
    _modelApiKey
    id
    name
    webName
    derizName
  }
`;

export const ICON_RECORD = ICON_FRAGMENT;
