import { COLOR_THEME_FRAGMENT } from './color-theme';
import { STATUS_LEVEL_FRAGMENT } from './status-level';

export const ICON_LIST_ITEM_BLOCK_FRAGMENT = `
  ... on IconListItemRecord {
    id
    _modelApiKey
    text
    description
    icon {
      url
      customData
      responsiveImage(imgixParams: { auto: format, fit: clip, h: 20, w: 20 }) { width height }
    }
    iconColorTheme { ${COLOR_THEME_FRAGMENT} }
    textColorTheme { ${COLOR_THEME_FRAGMENT} }
    variant
    tiers { ${STATUS_LEVEL_FRAGMENT} }
  }
`;
