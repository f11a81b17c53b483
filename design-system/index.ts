// The kit's public names. Names that exist twice are exported from their own modules only.
export { Icon, type IconProps } from './icons/Icon';
export type { IconToken } from './icons/icon-token';
export { getShadowStyle } from './shadows/shadow-style';
export type { ShadowLayer } from './shadows/shadow-text';
export { Box, type BoxProps } from './styles/Box';
export { createThemedStyleSheet, useThemedStyles } from './styles/themed-style-sheet';
export { useDynamicStyles } from './styles/use-dynamic-styles';
export type { ColorToken } from './theme/color-tokens';
export { type ColorOptions, DEFAULT_THEME_COLOR_OPTIONS, THEME_CONTEXTS, themeTypes } from './theme/options';
export { createRootTheme } from './theme/root-theme';
export { ThemeProvider, useZelkTheme } from './theme/ThemeProvider';
export { globalTheme, theme, type ZelkTheme } from './theme/theme-object';
export { useThemeType } from './theme/use-theme-type';
export * from './tokens/sizes';
export { Body, Display, Heading, Label, Paragraph } from './typography/families';
