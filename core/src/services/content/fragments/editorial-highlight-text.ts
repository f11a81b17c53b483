import { COLOR_THEME_FRAGMENT } from './color-theme';

export const EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT = `
  ... on EditorialHighlightTextBlockRecord {
    id
    _modelApiKey
    title
    subtitle
    body
    borderWidth
    footer
    createdAt
    colorTheme { ${COLOR_THEME_FRAGMENT} }
  }
`;
