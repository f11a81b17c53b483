/*
 * Sets the logo and a partner's text or picture in one row, with a vertical divider between them.
 */
import { View } from 'react-native';
import { Image, type ImageProps } from '../images/Image';
import { Divider } from '../layout/Divider';
import { Box } from '../styles/Box';
import { Label } from '../typography/families';
import { Logo, type LogoProps } from './brand-marks';

export interface LogoLockupProps {
  logoProps?: LogoProps;
  /** A partner's name, or else its picture. */
  variant?: 'text' | 'image';
  /**
   * Shown, like `subtitle`, only in the text variant; the other variant reads `image` alone.
   */
  title?: string;
  subtitle?: string;
  image?: ImageProps;
}

export function LogoLockup({ logoProps, variant = 'text', title, subtitle, image }: LogoLockupProps) {
  // The divider's wrapper stretches to the row's height, and never below 20 points, so the line
  // follows taller content.
  return (
    <Box flexDirection="row" alignItems="center" gap="between-sm" p="padding-2xs">
      <Logo {...logoProps} />
      <View style={{ alignSelf: 'stretch', minHeight: 20 }}>
        <Divider orientation="vertical" color="element/foreground/contour/outline-alternate" />
      </View>
      {variant === 'text' ? (
        <Box justifyContent="center">
          <Label.Sm>{title}</Label.Sm>
          {subtitle && <Label.Sm>{subtitle}</Label.Sm>}
        </Box>
      ) : (
        <Image {...image} />
      )}
    </Box>
  );
}
