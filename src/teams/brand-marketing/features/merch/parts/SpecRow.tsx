import type { SwagProductSpec } from '@core/features/merch/types';
import { Box } from '@kit/styles/Box';
import { Body, Paragraph } from '@kit/typography/families';

export const SpecRow = ({ spec }: { spec: SwagProductSpec }) => (
  <Box gap="between-3xs">
    <Body.Xs color="action/foreground/content/secondary">{spec.label}</Body.Xs>
    <Paragraph.Sm color="element/foreground/content/on-surface-alternate">{spec.value}</Paragraph.Sm>
  </Box>
);
