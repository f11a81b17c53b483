import { useEventCountdown } from '@core/services/time/use-time';
import { Secondary } from '@kit/screen/text';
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

interface CountdownProps {
  /** Says what begins then: "The reveal starts in". */
  title: string;
  to: string | undefined;
}

/** Shows the two largest units that are left: "2d 4h", "8m 20s" or "12s". The service may be a little late. */
export function Countdown({ title, to }: CountdownProps) {
  const { timeLeft } = useEventCountdown({ endDateTime: to });
  if (!timeLeft) return <Secondary.Md style={styles.title}>Any moment now …</Secondary.Md>;
  const units = [
    { value: timeLeft.days, label: 'd' },
    { value: timeLeft.hours, label: 'h' },
    { value: timeLeft.minutes, label: 'm' },
    { value: timeLeft.seconds, label: 's' },
  ];
  const first = units.findIndex(({ value }) => value > 0);
  return (
    <View style={styles.countdown}>
      <Secondary.Md style={styles.title}>{title}</Secondary.Md>
      <View role="timer" style={styles.row}>
        {units
          .slice(first < 0 ? -1 : first)
          .slice(0, 2)
          .map((unit) => (
            <CountdownUnit key={unit.label} {...unit} />
          ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  countdown: { alignItems: 'center', gap: 12 },
  title: { textAlign: 'center' },
  row: { flexDirection: 'row', gap: 12 },
  unit: { flexDirection: 'row' },
});
