import { Row } from '@kit/layout/Row';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet } from 'react-native';

/** What goes off the price. */
export const DISCOUNT_COLOR: ColorToken = 'element/foreground/content/on-surface-status';

interface SummaryRowProps {
  label: string;
  value: string;
  valueColor?: ColorToken;
}

export const SummaryRow = ({ label, value, valueColor }: SummaryRowProps) => (
  <Row accessible justifyContent="flex-end" style={styles.summary}>
    <Body.Md style={useTextColumn()}>{label}</Body.Md>
    <Strong.Xs
      tabular
      weight="standard"
      numberOfLines={1}
      color={valueColor ?? 'element/foreground/content/on-surface'}
      style={styles.value}
    >
      {value}
    </Strong.Xs>
  </Row>
);

/** What went wrong with a choice, beside the choice. */
export const ChoiceError = ({ children }: { children?: string }) =>
  children ? (
    <Box pb="padding-xl">
      <Body.Xs role="alert" color="validation/foreground/content/error">
        {children}
      </Body.Xs>
    </Box>
  ) : null;

const styles = StyleSheet.create({
  summary: { flexWrap: 'wrap', columnGap: 16, paddingVertical: 5 },
  value: { flexShrink: 0 },
});
