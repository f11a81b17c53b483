/*
 * Selects a section whose content may mix heroes, tiles and checklist items, with one fragment for
 * each kind.
 */
import { CHECKLIST_ITEM_FRAGMENT } from './checklist-item';
import { HERO_FRAGMENT } from './hero';
import { TILE_FRAGMENT } from './tile';

export const ZFY_SECTION_FRAGMENT = `
  ... on ZfySectionRecord {
    id
    _modelApiKey
    title
    showTitle
    content {
      ${HERO_FRAGMENT}
      ${TILE_FRAGMENT}
      ${CHECKLIST_ITEM_FRAGMENT}
    }
    sectionType
  }
`;
