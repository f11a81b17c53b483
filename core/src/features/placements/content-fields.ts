// Selections for queries of the content service that include placements.

export const PLX_BLOCK_DISPLAY_FIELDS = 'id internalLabel blockDisplayType variant';

export const RECOMMENDATION_MODEL_FIELDS = 'id name';

export const PLX_PLACEMENT_FIELDS = `
  id name heading sectionDescription iconName
  headingLinkLocation {
    name externalUrl externalUrlMobile
    navigationRef { ... on CatalogTabRecord { _modelApiKey name id } }
  }
  shortName
  blockType { id blockName }
  blockDisplayMobile { ${PLX_BLOCK_DISPLAY_FIELDS} }
  blockDisplayWeb { ${PLX_BLOCK_DISPLAY_FIELDS} }
  recommendationModel { ${RECOMMENDATION_MODEL_FIELDS} }
  blockVariant { blockVariantName blockVariantConfigs }
  merchantsList { merchantId merchantName }
  bottomContentKey
`;
