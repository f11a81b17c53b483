import { COLOR_THEME_FRAGMENT } from './color-theme';
import { ICON_FRAGMENT } from './icon';

export const TAG_FRAGMENT = `
  ... on TagRecord {
    id
    name
    displayName
    colorTheme { ${COLOR_THEME_FRAGMENT} }
    icon { ${ICON_FRAGMENT} }
  }
`;

export const TAG_NAME_FRAGMENT = `
  ... on TagRecord {
    id
    name
    displayName
  }
`;
