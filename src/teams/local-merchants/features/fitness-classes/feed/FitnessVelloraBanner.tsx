import { useFitnessVelloraBookabilityTime } from '@core/features/fitness/class-state';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { parseInTimezone, toInstant } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { TIMEZONE_CONFIG } from '@core/services/time/time-config';
import { useTimestamp } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

/** The brand under which member-day classes are listed. */
export const VELLORA_BRAND_ID = 'vellora';
const VELLORA_BRANDS = [VELLORA_BRAND_ID, 'barrys', 'soulcycle'];
const TEXT_COLOR = 'action/foreground/content/on-context-container';
const ICON_COLOR = 'action/foreground/content/context';

interface BannerProps {
  title: string;
  icon: IconToken;
  /** When booking opens. */
  startTime: string;
  onPress: () => void;
}

function VelloraBanner({ title, icon, startTime, onPress }: BannerProps) {
  const isOpen = toInstant(startTime) <= useTimestamp({ every: MINUTE_MS });
  const opens = parseInTimezone(startTime, TIMEZONE_CONFIG.EASTERN_TIMEZONE).format('MMMM D [at] h:mm A');
  return (
    <PressTarget onPress={onPress} style={styles.target}>
      <Box
        bg="action/background/context-container"
        radius="radius-2xl"
        px="padding-4xl"
        py="padding-3xl"
        style={styles.row}
      >
        <View style={styles.text}>
          <Heading.Xs isHeading={false} color={TEXT_COLOR}>
            {title}
          </Heading.Xs>
          <Body.Xs color={TEXT_COLOR}>
            {isOpen ? 'Book your free class today' : `Free classes open for booking on ${opens} ET`}
          </Body.Xs>
        </View>
        <Icon token={icon} color={ICON_COLOR} />
      </Box>
    </PressTarget>
  );
}

interface Props {
  velloraUIEnabled: boolean;
  hasBooking: boolean;
  brand?: string;
}

/** Invites a member without a free class to the next member day. */
export function FitnessVelloraBanner({ velloraUIEnabled, hasBooking, brand }: Props) {
  const { bookabilityStartTime } = useFitnessVelloraBookabilityTime();
  const { navigateTo } = useZelkNavigation();
  if (!velloraUIEnabled || hasBooking || !bookabilityStartTime) return null;
  if (brand && !VELLORA_BRANDS.includes(brand)) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Box gap="between-2xl">
        <Divider />
        <VelloraBanner
          title="Fitness Vellora® Benefits"
          icon="dumbell-highlight"
          startTime={bookabilityStartTime}
          onPress={() =>
            brand ? navigateTo('FitnessPartner', { brand, isForVellora: true }) : navigateTo('FitnessVelloraClasses')
          }
        />
      </Box>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  target: { borderRadius: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
});
