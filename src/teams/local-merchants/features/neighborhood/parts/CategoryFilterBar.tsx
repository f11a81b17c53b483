import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { BETWEEN, LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet } from 'react-native';

interface Props {
  onFilterPress: () => void;
  campaignIds?: readonly string[];
  /** See `categoryFilterBarContent`. */
  content?: string;
}

/** Above a placement list that is filtered by campaign category. */
export const CategoryFilterBar = ({ onFilterPress, campaignIds = [], content = 'Category' }: Props) => (
  <Box flexDirection="row" alignItems="center" gap="between-sm" mb="between-md" style={styles.bar}>
    <ButtonIcon icon="funnel-regular" color="contrast" aria-label="Filter button" onPress={onFilterPress} />
    <ChipMenu content={content} menuIsMultiSelect isSelected={campaignIds.length > 0} onPress={onFilterPress} />
  </Box>
);

export const EmptyPlxFilterResults = () => (
  <Box bg="element/background/container-low" radius="radius-2xl" style={styles.empty}>
    <Secondary.Md style={styles.centered}>Adjust your filters to explore this month's benefits.</Secondary.Md>
  </Box>
);

const styles = StyleSheet.create({
  bar: { paddingLeft: LAYOUT.body['margin-standard'] },
  empty: { marginHorizontal: LAYOUT.body['margin-standard'], padding: BETWEEN['between-2xl'] },
  centered: { textAlign: 'center' },
});
