/** For an image field of a grid. */
export const IMAGE_GRID_WEB = `
  responsiveImage(imgixParams: { fm: webp, w: 800, fit: crop }) { src }
`;
