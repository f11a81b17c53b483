import { useEventCountdown } from '@core/services/time/use-time';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

export const CountdownUnit = ({ value, label }: { value: number; label: string }) => (
  <View style={styles.unit}>
    <Heading.Xl isHeading={false} tabular color="action/foreground/content/context">
      {value}
    </Heading.Xl>
    <Heading.Xl isHeading={false} color="action/foreground/content/context">
      {label}
    </Heading.Xl>
  </View>
);

/** The two largest units that are left until the time: "2d 4h", "8m 20s" or "12s". Nothing once it has come. */
export function Countdown({ to }: { to: string | undefined }) {
  const { timeLeft } = useEventCountdown({ endDateTime: to });
  if (!timeLeft) return null;
  const units = [
    { value: timeLeft.days, label: 'd' },
    { value: timeLeft.hours, label: 'h' },
    { value: timeLeft.minutes, label: 'm' },
    { value: timeLeft.seconds, label: 's' },
  ];
  const first = units.findIndex(({ value }) => value > 0);
  return (
    <View role="timer" style={styles.row}>
      {units
        .slice(first < 0 ? -1 : first)
        .slice(0, 2)
        .map((unit) => (
          <CountdownUnit key={unit.label} {...unit} />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  unit: { flexDirection: 'row' },
});
