import { STATUS_LEVEL_FRAGMENT } from './status-level';

export const TIER_AVAILABILITY_FRAGMENT = `
  ... on TierAvailabilityRecord {
    id
    _modelApiKey
    tiered
    description
    availabilityTiered {
      dateTime
      title
      userTier { ${STATUS_LEVEL_FRAGMENT} }
    }
    availabilityAll { dateTime }
  }
`;
