// The kit's public names. Names that exist twice are exported from their own modules only, and code that
// runs at the start of the app imports single modules: this file leads to all of the kit.

export { CoreBlurView } from './chrome/CoreBlurView';
export { applyOpacity, ButtonType, getButtonBorderRadius, getPressedColor } from './chrome/chrome-rules';
export * from './controls';
export * from './controls/index';
export { BrickLoading } from './icons/BrickLoading';
export * from './icons/brand-marks';
export * from './icons/fixed-drawings';
export { Icon, type IconProps } from './icons/Icon';
export type { IconToken } from './icons/icon-token';
export { LogoLockup } from './icons/LogoLockup';
export { SvgBankCardBranded } from './icons/SvgBankCardBranded';
export { DEFAULT_ICON_SIZE, default as ZelkIcon } from './icons/ZelkIcon';
export { CoreImage } from './images/CoreImage';
export { CoreImageSvg } from './images/CoreImageSvg';
export { CoreSvg } from './images/CoreSvg';
export { Image } from './images/Image';
export { ImageBackground } from './images/ImageBackground';
export { AspectRatios, createImageSourceFromDimensions, generateImgixUrl } from './images/image-service';
export { prefetch } from './images/Picture';
export { RadialGradient } from './images/RadialGradient';
export { ArticleLoading } from './layout/ArticleLoading';
export { Divider } from './layout/Divider';
export { PaginatedCarousel, PaginationPosition } from './layout/PaginatedCarousel';
export { Row } from './layout/Row';
export { Section } from './layout/Section';
export { Slot } from './layout/Slot';
export { SECTION_LAYOUT_TOKENS } from './layout/section-layout';
export { default as ActivityIndicator } from './motion/ActivityIndicator';
export { AnimatedView } from './motion/AnimatedView';
export { AnimatedCurve, createAnimation, DURATION, getBezierEasing, SETTLE_SPRING } from './motion/animation-curves';
export { easeInEaseOut, easeNoDelete, slowEaseInEaseOut } from './motion/layout-animations';
export { Shadow } from './shadows/Shadow';
export { ShadowWrapper } from './shadows/ShadowWrapper';
export { getShadowStyle } from './shadows/shadow-style';
export type { ShadowLayer } from './shadows/shadow-text';
export { Box, type BoxProps } from './styles/Box';
export { type AnyStyle, createThemedStyleSheet, useThemedStyles } from './styles/themed-style-sheet';
export { useDynamicStyles } from './styles/use-dynamic-styles';
export * from './surfaces';
export * from './surfaces/index';
export {
  type ColorToken,
  colorModeAlphaDarkTokens,
  colorModeAlphaLightTokens,
  darkModeTokens,
  getAlphaTokens,
  getColorTokens,
  lightModeTokens,
} from './theme/color-tokens';
export * from './theme/options';
export * from './theme/palettes';
export { createRootTheme } from './theme/root-theme';
export { ThemeProvider, useGetTheme, useZelkTheme, ZelkThemeContext } from './theme/ThemeProvider';
export { globalTheme, theme, type ZelkTheme } from './theme/theme-object';
export { useThemeType } from './theme/use-theme-type';
export * from './tokens/sizes';
export { Amount, type AmountProps } from './typography/Amount';
export { Body, Display, Heading, Label, Paragraph } from './typography/families';
export { useKitFonts } from './typography/fonts';
export { fourDigitsToReadable } from './typography/readable-digits';
