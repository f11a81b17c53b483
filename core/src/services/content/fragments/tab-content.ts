export const TAB_CONTENT_FRAGMENT = `
  ... on TabContentRecord {
    id
    _modelApiKey
    content {
      ... on VelloraOfferRecord { id _modelApiKey slug }
      ... on PageRecord { id _modelApiKey slug }
    }
  }
`;
