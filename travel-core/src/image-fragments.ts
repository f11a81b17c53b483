/** The sizes in which travel documents ask for a destination's picture, as fragments on its file. */
const imageFragment = (name: string, limits: string, crop: string) => `
  fragment ${name} on FileField {
    url(imgixParams: { fit: max, ${limits} })
    responsiveImage(imgixParams: { fm: jpg, fit: crop, ${crop}, crop: focalpoint }) {
      src width height alt base64 srcSet webpSrcSet
    }
  }
`;

export const TRAVEL_DESTINATION_IMAGE_FRAGMENT = imageFragment('DestinationImage', 'w: 800', 'w: 800, h: 800');
export const TRAVEL_DESTINATION_IMAGE_FRAGMENT_WIDE = imageFragment('DestinationWide', 'w: 800', 'w: 900, h: 140');
export const TRAVEL_DESTINATION_IMAGE_FRAGMENT_MED = imageFragment('DestinationMed', 'w: 600', 'w: 600, h: 200');
export const TRAVEL_DESTINATION_IMAGE_FRAGMENT_SMALL = imageFragment('DestinationSmall', 'w: 800', 'w: 44, h: 44');
/** The document that embeds it declares $width and $height. */
export const TRAVEL_DESTINATION_IMAGE_FRAGMENT_WITH_PARAMS = imageFragment(
  'DestinationWithParams',
  'w: $width',
  'w: $width, h: $height',
);
