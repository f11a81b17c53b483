/**
 * Selects a web editorial, with its index photo cropped to 300 by 180 pixels.
 */
export const WEB_EDITORIAL_FRAGMENT = `
  ... on WebEditorialRecord {
    id
    title
    subtitle
    slug
    badge { id name }
    indexPhoto {
      id
      url
      responsiveImage(imgixParams: { w: 300, fm: png, h: 180, fit: crop }) { src width }
    }
  }
`;
