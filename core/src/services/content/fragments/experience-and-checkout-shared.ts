import { EXPERIENCES_LIST_VARIANT_RECORD_FRAGMENT } from './experiences-list-variant';

/** For an experience record: what its page and its checkout both need. */
export const EXPERIENCE_AND_CHECKOUT_SHARED_QUERY_FIELDS = `
  dateOfExperience
  dateTimeOfExperience
  identifier
  groupIdentifier { id identifier }
  title
  cardOnFileText
  costInPoints
  variantTitle
  hasAddOn
  costInDollars
  costInPointsWithAddOn
  costInDollarsWithAddOn
  addOnName
  addOnUnitName
  addOnIcon {
    ... on IconRecord { name id }
  }
  addOnCostInPoints
  addOnCostInDollars
  hasAddOn
  cardholderExclusive
  cardholderExclusiveText
  unitNamePlural
  unitNameSingular
  redemptionType
  notificationToggleText
  delivery
  placeName
  location
  showQuantity
  costPerPerson
  costPerPersonPoints
  showCostPerPerson
  variants { ${EXPERIENCES_LIST_VARIANT_RECORD_FRAGMENT} }
  checkoutContent {
    ... on EditorialTextRecord { _modelApiKey id text }
    ... on InlineButtonRecord { _modelApiKey id intent linkType text url variant }
  }
  tieredAvailability {
    description
    id
    tiered
    availabilityAll {
      id
      dateTime
      title
      userTier {
        benefits { benefitName id position }
        displayName
        icon { id }
        iconDark { id }
        id
        statusName
        statusThreshold
      }
    }
    availabilityTiered {
      id
      dateTime
      title
      userTier { id order position statusName displayName }
    }
  }
`;
