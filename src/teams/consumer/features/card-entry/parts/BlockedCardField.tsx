import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import type { StyleProp, ViewStyle } from 'react-native';

interface Props {
  label: string;
  value: string;
  style?: StyleProp<ViewStyle>;
}

/** What is known of a card already and can't be changed. */
export const BlockedCardField = ({ label, value, style }: Props) => (
  <Box gap="between-2xs" style={[{ opacity: 0.5 }, style]}>
    <Secondary.Sm>{label}</Secondary.Sm>
    <Label.Md mode="mono">{value}</Label.Md>
  </Box>
);
