import { Dimensions } from 'react-native';

export const LOCATION_CARD_HEIGHT = 174;
/** Taken once, so a card keeps its width when the device turns. */
export const LOCATION_CARD_WIDTH = Dimensions.get('window').width * 0.85;
export const CAROUSEL_IMAGE_HEIGHT = 402;
export const CARD_IMAGE_WIDTH = 322;
export const CARD_IMAGE_HEIGHT = 204;
export const QR_CODE_SIZE = 95;
