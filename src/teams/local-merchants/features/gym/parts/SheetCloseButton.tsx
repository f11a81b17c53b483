import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Box } from '@kit/styles/Box';

interface Props {
  onPress: () => void;
  accessibilityLabel?: string;
}

export const SheetCloseButton = ({ onPress, accessibilityLabel = 'Close' }: Props) => (
  <Box flexDirection="row" justifyContent="flex-end">
    <ButtonIcon
      icon="x-bold"
      size="small"
      treatment="ghost"
      color="harmony"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    />
  </Box>
);
