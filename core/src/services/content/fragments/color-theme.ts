export const COLOR_THEME_FRAGMENT = `
  ... on ColorThemeRecord {
    _modelApiKey
    name
    backgroundColor { hex }
    backgroundColorInverse { hex }
    contentColor { hex }
    contentColorInverse { hex }
  }
`;
