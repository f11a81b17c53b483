export const INLINE_MAP_BLOCK_FRAGMENT = `
  ... on MapRecord {
    id
    _modelApiKey
    latlong { latitude longitude }
    placeName
    address
    mapSize
    mapMarker { name }
  }
`;
