export const STATUS_LEVEL_FRAGMENT = `
  ... on StatusLevelRecord {
    _modelApiKey
    id
    order
    position
    statusName
    displayName
    statusThreshold
    statusThresholdSpend
    benefits { id benefitName }
  }
`;
