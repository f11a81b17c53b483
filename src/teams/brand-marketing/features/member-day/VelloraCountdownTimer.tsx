import { pressStyles } from '@app/shared/offers/card-content';
import { HighlightedThumbnail } from '@app/shared/offers/HighlightedThumbnail';
import { useCmsRoute } from '@app/teams/platform/features/content/cms-route';
import { useVellora } from '@core/features/member-day/use-vellora';
import { getTimeLeftBeforeClose } from '@core/features/placements/slots/extractors';
import type { RouteRecord } from '@core/services/content/records';
import { getPartialEventCountdown } from '@core/services/time/event-countdown';
import { useTimestamp } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Caret } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { THEME_CONTEXTS } from '@kit/theme/options';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

const ICON_WIDTH = 48;

interface ContainerProps {
  isActiveVellora: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export function TouchableContainer({ children, onPress, isActiveVellora, style }: ContainerProps) {
  const { color, space } = useZelkTheme().newTheme;
  const themed = {
    borderColor: color['visual/background/scrim/scrim-contrast-alpha/scrim-contrast-50'],
    padding: space.padding['padding-3xl'],
    backgroundColor:
      color[isActiveVellora ? 'action/background/context-container' : 'element/background/surface-context'],
  };
  return (
    <PressTarget onPress={onPress} pressedStyle={pressStyles.pressed} style={[styles.outerContainer, themed, style]}>
      {children}
    </PressTarget>
  );
}

interface Props {
  /** Where a press leads. */
  route?: RouteRecord;
  style?: StyleProp<ViewStyle>;
}

/** Counts down to the member day, then to its end. It brings its own side margins. */
function VelloraCountdownTimer({ route, style }: Props) {
  const { velloraPeriod } = useVellora();
  const { open } = useCmsRoute(route);
  const now = useTimestamp({ every: 15_000 });
  const { velloraPeriodStart: start, velloraPeriodEnd: end } = velloraPeriod ?? {};
  // Its end alone doesn't tell whether it has begun.
  const { targetDateTime, countdownType } = getPartialEventCountdown(start, start && end, now);
  const timeLeft = targetDateTime && getTimeLeftBeforeClose(now, targetDateTime);
  if (!timeLeft) return null;

  const isActive = countdownType === 'end';
  return (
    <ThemeProvider colorOptions={{ context: THEME_CONTEXTS.VELLORA }}>
      <TouchableContainer isActiveVellora={isActive} onPress={open} style={style}>
        <View style={styles.row}>
          <HighlightedThumbnail icon="vellora-highlight" style={styles.icon} />
          <View style={styles.texts}>
            <Strong.Xs>{isActive ? 'Vellora is on' : 'Vellora is coming'}</Strong.Xs>
            <View style={styles.secondaryLabelWrapper}>
              <Icon token="clock-regular" size="content-2xs-h" />
              <Body.Sm tabular>{isActive ? `Ends in ${timeLeft}` : `Starts in ${timeLeft}`}</Body.Sm>
            </View>
          </View>
          {open && <Caret />}
        </View>
      </TouchableContainer>
    </ThemeProvider>
  );
}

export default memo(VelloraCountdownTimer);

const styles = StyleSheet.create({
  outerContainer: {
    marginHorizontal: 20,
    borderRadius: 12,
    borderWidth: 0.5,
    boxShadow: '0 5px 7px rgba(0, 0, 0, 0.1)',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { width: ICON_WIDTH, height: ICON_WIDTH },
  texts: { flex: 1 },
  secondaryLabelWrapper: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
