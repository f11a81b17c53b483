export const IMAGE_GROUP_FRAGMENT = `
  ... on ImageGroupRecord {
    _modelApiKey
    id
    images {
      responsiveImage(imgixParams: { fm: jpg, fit: clip, w: 690, h: 300 }) { src width height alt base64 }
      url(imgixParams: {fm: webp, w: 690, h: 300,  fit: crop})
    }
  }
`;
