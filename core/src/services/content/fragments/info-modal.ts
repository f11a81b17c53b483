import { Dimensions } from 'react-native';
import { EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT } from './editorial-highlight-text';
import { EDITORIAL_TEXT_RECORD_FRAGMENT } from './editorial-text';
import { ICON_LIST_ITEM_BLOCK_FRAGMENT } from './icon-list-item-block';

/** Twice as many pixels as the card has points, less its margins. */
const HEADER_WIDTH = Dimensions.get('window').width * 2 - 32;
const HEADER_RATIO = 1.9055555555555554;

/** For an info modal record. */
export const INFO_MODAL_FIELDS = `
  id
  title
  content {
    ${EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT}
    ${EDITORIAL_TEXT_RECORD_FRAGMENT}
    ${ICON_LIST_ITEM_BLOCK_FRAGMENT}
  }
  ctaStyle
  ctaText
  headerImage {
    responsiveImage { src width }
    url(imgixParams: {fm: png, w: ${HEADER_WIDTH}, h: ${HEADER_WIDTH / HEADER_RATIO}, fit: max })
  }
  headerVideo {
    video { streamingUrl thumbnailUrl }
  }
`;

export const INFO_MODAL_FRAGMENT = `
  ... on InfoModalRecord {
    _modelApiKey
    ${INFO_MODAL_FIELDS}
  }
`;
