import { EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT } from './editorial-highlight-text';
import { EDITORIAL_TEXT_RECORD_FRAGMENT } from './editorial-text';
import { ICON_LIST_ITEM_BLOCK_FRAGMENT } from './icon-list-item-block';
import { ROUTE_FRAGMENT } from './route';

export const SHEET_FRAGMENT = `
  ... on SheetRecord {
    _modelApiKey
    id
    sheetType
    maxDisplayTimes
    title
    subtitle
    content {
      ${EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT}
      ${EDITORIAL_TEXT_RECORD_FRAGMENT}
      ${ICON_LIST_ITEM_BLOCK_FRAGMENT}
    }
    ctaStyle
    ctaText
    ctaRoute { ${ROUTE_FRAGMENT} }
    hideClose
  }
`;
