import ZelkIcon from '@kit/icons/ZelkIcon';
import { Box } from '@kit/styles/Box';
import { HeadingCompact, Paragraph } from '@kit/typography/CoreTypography';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

interface Props {
  title: string;
  description?: string;
  /** Of the icon and the title. */
  color: string;
  /** Replaces the icon of the state. */
  icon?: string;
  isConfirmed?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** How a payment at a restaurant ended. */
export function CheckoutSuccessHeader({ title, description, color, icon, isConfirmed = true, style }: Props) {
  return (
    <Box role="status" style={[styles.column, style]}>
      <ZelkIcon name={icon ?? (isConfirmed ? 'checkbox-circle-line' : 'hourglass')} size={68} color={color} />
      <HeadingCompact.Medium style={[styles.centered, { color }]}>{title}</HeadingCompact.Medium>
      {description && (
        <Paragraph.Small tertiary style={[styles.centered, styles.description]}>
          {description}
        </Paragraph.Small>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 8 },
  centered: { textAlign: 'center' },
  description: { marginHorizontal: 48 },
});
