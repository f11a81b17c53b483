/** Where a link leads: an address on the web, one in the app, or a tab of the app. */
export const ROUTE_FRAGMENT = `
  ... on RouteRecord {
    _modelApiKey
    id
    name
    externalUrl
    externalUrlMobile
    navigationRef {
      ... on CatalogTabRecord { _modelApiKey id name }
    }
  }
`;
