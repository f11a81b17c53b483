/** A query that contains this declares `$width` and `$height` of type `FloatType`, null by default. */
export const EDITORIAL_FRAGMENT = `
  ... on EditorialRecord {
    id
    title
    sub
    heroImage {
      id
      url(imgixParams: { fm: webp, fit: crop, w: $width, h: $height })
    }
    badge { id name }
  }
`;
