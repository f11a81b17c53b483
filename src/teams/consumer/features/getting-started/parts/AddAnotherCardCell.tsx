import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Card } from '@kit/surfaces/cards/Card';
import { PressableCard } from '@kit/surfaces/screens/PressableCard';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  onPress: () => void;
  label?: string;
}

export function AddAnotherCardCell({ onPress, label = 'Add another card' }: Props) {
  const { color } = useZelkTheme().newTheme;
  const borderColor = color['element/foreground/contour/outline-alternate'];
  return (
    <PressableCard role="button" aria-label={label} onPress={onPress} activeOpacity={0.85} style={styles.cell}>
      <Card
        variant="simple"
        layout="balanced"
        behavior="fill-vertical"
        shadowMode="none"
        style={[styles.card, { borderColor }]}
      >
        <View style={styles.content}>
          <ButtonIcon
            icon="plus-bold"
            color="secondary"
            size="large"
            accessibilityLabel="Add card"
            isInteractive={false}
          />
          <Label.Md>{label}</Label.Md>
        </View>
      </Card>
    </PressableCard>
  );
}

const styles = StyleSheet.create({
  cell: { flex: 1 },
  card: { borderWidth: 1 },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
});
