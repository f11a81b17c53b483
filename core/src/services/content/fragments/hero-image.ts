/** For an image field. */
export const HERO_IMAGE_FRAGMENT = `
  url
  responsiveImage(imgixParams: { w: 1120, h: 640, fm: png, fit: crop }) { src }
  mobileImage: url(imgixParams: {w: "1200", fm: png, h: "400", fit: crop, crop: focalpoint})
`;
