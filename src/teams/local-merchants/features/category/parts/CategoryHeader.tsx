import { SIDE_MARGIN } from '@app/shared/listing-filters/styles';
import { useCategoryTitle } from '@core/features/categories/use-category-config';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

export const CategoryHeader = ({ title, onClose }: { title: string; onClose?: () => void }) => (
  <View style={styles.header}>
    <Heading.Lg maxFontSizeMultiplier={1.5} style={styles.title}>
      {title}
    </Heading.Lg>
    {onClose && <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={onClose} />}
  </View>
);

export const CategoryTitle = ({ categoryToken, onClose }: { categoryToken: string; onClose?: () => void }) => (
  <View style={styles.inset}>
    <CategoryHeader title={useCategoryTitle(categoryToken)} onClose={onClose} />
  </View>
);

const styles = StyleSheet.create({
  inset: { paddingHorizontal: SIDE_MARGIN, paddingBottom: 8 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1 },
});
