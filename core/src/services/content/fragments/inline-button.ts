import { COLOR_THEME_FRAGMENT } from './color-theme';
import { ICON_RECORD } from './icon';

export const INLINE_BUTTON_FRAGMENT = `
  ... on InlineButtonRecord {
    _modelApiKey
    id
    text
    url
    linkType
    variant
    intent
    colorTheme { ${COLOR_THEME_FRAGMENT} }
    icon { ${ICON_RECORD} }
  }
`;
