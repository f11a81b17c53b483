import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Heading } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';

interface LabelProps {
  label?: string | null;
  skipViewAllButton?: boolean;
  onViewAll?: () => void;
}

export const CarouselLabel = ({ label, skipViewAllButton = false, onViewAll }: LabelProps) => (
  <View style={styles.label}>
    <View style={[styles.grow, { minWidth: 1.2 * useWordsWidth() }]}>
      {label ? <Heading.Sm>{label}</Heading.Sm> : null}
    </View>
    {!skipViewAllButton && (
      <ButtonLink
        content="View all"
        rightIcon="caret-right-regular"
        accessibilityLabel={label ? `View all: ${label}` : undefined}
        hitSlop={5}
        onPress={onViewAll}
      />
    )}
  </View>
);

const styles = StyleSheet.create({
  label: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, minHeight: 28 },
  grow: { flex: 1 },
});
