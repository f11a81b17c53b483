export const CATALOG_TAB_RECORD_FRAGMENT_BASIC = `
  ... on CatalogTabRecord {
    id
    _modelApiKey
    name
    showVelloraContent
    tabIcon { url }
  }
`;

export const TAB_BLOCK_FRAGMENT_BASIC = `
  ... on TabRecord {
    id
    _modelApiKey
    tab { ${CATALOG_TAB_RECORD_FRAGMENT_BASIC} }
    publishTime
    unpublishTime
    minimumAppVersion
    maximumAppVersion
    employeeOverride
    target { id }
  }
`;

/** Target records that the app itself understands. */
export const TargetIds = {
  CARDHOLDER_ONLY: process.env.EXPO_PUBLIC_CONTENT_TARGET_CARDHOLDER || 'Kc7dRt2hQ9mXw4Bv_8Jz1A',
  EMPLOYEE_ONLY: process.env.EXPO_PUBLIC_CONTENT_TARGET_EMPLOYEE || 'Np3yLs6uT0gEf5Ck-9Wq2Q',
} as const;
