/*
 * Builds the GraphQL text that selects a tile, and the text for a targeted record that holds a
 * list of tiles. Shared fragments are pasted in as plain text when the module loads, so a change
 * to one of them reaches each query built on it. TILE_FRAGMENT has to stand before
 * TARGETED_TILE_FRAGMENT, which pastes it.
 */
import { BENEFIT_SECTION_CORE_FRAGMENT } from './benefit-section-core';
import { COLOR_THEME_FRAGMENT } from './color-theme';
import { ICON_FRAGMENT } from './icon';
import { ROUTE_FRAGMENT } from './route';
import { SHEET_FRAGMENT } from './sheet';
import { STATUS_LEVEL_FRAGMENT } from './status-level';
import { TAG_FRAGMENT } from './tag';

/**
 * A link leads to a route, a sheet or a benefit section, so the three fragments stand side by side
 * in it.
 */
export const TILE_FRAGMENT = `
  ... on TileRecord {
    _modelApiKey
    id
    icon { id url }
    iconLink { ${ICON_FRAGMENT} }
    iconTheme { ${COLOR_THEME_FRAGMENT} }
    titleTheme { ${COLOR_THEME_FRAGMENT} }
    descriptionTheme { ${COLOR_THEME_FRAGMENT} }
    title
    description
    link {
      ${ROUTE_FRAGMENT}
      ${SHEET_FRAGMENT}
      ${BENEFIT_SECTION_CORE_FRAGMENT}
    }
    badgeText
    badgeTheme { ${COLOR_THEME_FRAGMENT} }
    countdownDateTime
    countdownTitle
    statusLevel { ${STATUS_LEVEL_FRAGMENT} }
    tags { ${TAG_FRAGMENT} }
  }
`;

export const TARGETED_TILE_FRAGMENT = `
  ... on TargetedTileRecord {
    id
    target
    tier { displayName statusName }
    tiles { ${TILE_FRAGMENT} }
  }
`;

/** The kinds of members that a tile can be meant for. */
export const TargetName = {
  LOYALTY_ONLY: 'LOYALTY_ONLY',
  ZELK_MC: 'ZELK_MC',
  CONDO: 'CONDO',
  NON_CONDO: 'NON_CONDO',
} as const;
