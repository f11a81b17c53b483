export const PROFILE_BLOCK_RECORD = `
  ... on ProfileRecord {
    _modelApiKey
    id
    image {
      url
      responsiveImage(imgixParams: { fit: crop, h: 780, w: 1200 }) { src width }
    }
    title
    name
    socialLink
    socialHandle
    description
    variant
  }
`;
