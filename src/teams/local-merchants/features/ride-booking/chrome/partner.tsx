import { Drawing } from '@kit/icons/Drawing';
import { SplitRow } from '@kit/layout/SplitRow';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

/** The partner's name, letter by letter, in a box of 24 by 16. */
const WORDMARK =
  'M1 1H3V11H1Z' +
  'M5 4H7V7.6C7 8.7 7.5 9.2 8.1 9.2C8.7 9.2 9 8.8 9 8V4H11V11.6C11 13.9 9.6 15.2 7.4 15.2C6.7 15.2 6.1 15.1 5.5 14.8V12.9C6 13.2 6.5 13.3 7.1 13.3C8.3 13.3 9 12.7 9 11.5V10.6C8.6 11 8.1 11.1 7.5 11.1C5.9 11.1 5 9.9 5 7.8Z' +
  'M12.8 11V4.3C12.8 2.1 14 1 16 1C16.4 1 16.7 1 17 1.1V2.9C16.7 2.8 16.5 2.8 16.2 2.8C15.3 2.8 14.8 3.3 14.8 4.2V4.3H17V6.1H14.8V11Z' +
  'M18.4 1.9H20.4V4.3H22.9V6.1H20.4V8.4C20.4 9.1 20.8 9.4 21.5 9.4C22 9.4 22.4 9.3 22.8 9.2V10.9C22.3 11.1 21.7 11.2 21 11.2C19.3 11.2 18.4 10.3 18.4 8.6Z';

const PARTNER_PINK = '#FF00BF';

interface LyftLogoProps {
  color?: string;
  /** Its height in points; the wordmark is half as wide again. */
  size?: number;
  opacity?: number;
}

export const LyftLogo = ({ color, size = 16, opacity = 1 }: LyftLogoProps) => (
  <Drawing
    layers={[{ path: WORDMARK, color: color || PARTNER_PINK }]}
    viewBox="0 0 24 16"
    width={size * 1.5}
    height={size}
    style={{ opacity }}
  />
);

/** Stands beside the logo, which says nothing to a screen reader. */
export const PoweredByLyft = () => <Secondary.Xs accessibilityLabel="Powered by Lyft">Powered by</Secondary.Xs>;

/** Names the car service, the page or sheet, and who drives. */
export function LyftHeader({ title }: { title: string }) {
  const partner = (
    <Box gap="between-xs" alignItems="flex-end">
      <PoweredByLyft />
      <LyftLogo size={25} />
    </Box>
  );
  return (
    <SplitRow end={partner} style={styles.header}>
      <Box gap="between-xs">
        <Secondary.Sm>Zelk Car Service</Secondary.Sm>
        <Heading.Lg>{title}</Heading.Lg>
      </Box>
    </SplitRow>
  );
}

const styles = StyleSheet.create({ header: { alignItems: 'flex-start', columnGap: 12 } });
