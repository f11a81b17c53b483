/*
 * Shows one figure in a card, with its title above and a description below.
 */
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  title: string;
  value: string | number;
  description: string;
  /** The value's own color; ink when not given. */
  color?: string;
}

export function MetricCard({ title, value, description, color }: Props) {
  const { contentPrimary } = useZelkTheme();
  // `accessible` joins the card into one element, so a screen reader says the label as one phrase
  // and not three separate texts.
  return (
    <View style={styles.place} accessible aria-label={`${title}: ${value}, ${description}`}>
      <Card layout="dense" behavior="fill-vertical">
        <View>
          <Label.Sm color={SECONDARY_COLOR}>{title}</Label.Sm>
          <Strong.Lg tabular style={{ color: color ?? contentPrimary }}>
            {String(value)}
          </Strong.Lg>
          <Secondary.Xs>{description}</Secondary.Xs>
        </View>
      </Card>
    </View>
  );
}

/**
 * In a wrapping row, cards start from a width of 140 and grow to share the space left.
 */
const styles = StyleSheet.create({ place: { flexGrow: 1, flexBasis: 140 } });
