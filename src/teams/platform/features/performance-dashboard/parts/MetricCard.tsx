import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading, Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  title: string;
  value: string | number;
  description: string;
  /** The value's own colour; ink when not given. */
  color?: string;
}

export function MetricCard({ title, value, description, color }: Props) {
  const { contentPrimary } = useZelkTheme();
  return (
    <View style={styles.place} accessible aria-label={`${title}: ${value}, ${description}`}>
      <Card layout="dense" behavior="fill-vertical">
        <View>
          <Label.Sm color="element/foreground/content/on-surface-alternate">{title}</Label.Sm>
          <Heading.Lg tabular style={{ color: color ?? contentPrimary }}>
            {String(value)}
          </Heading.Lg>
          <Body.Xs color="element/foreground/content/on-surface-alternate">{description}</Body.Xs>
        </View>
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({ place: { flexGrow: 1, flexBasis: 140 } });
