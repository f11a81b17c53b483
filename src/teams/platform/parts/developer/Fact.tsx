import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';

/** One thing the app knows of itself. */
export function Fact({ name, value }: { name: string; value: string }) {
  return (
    <Box py="padding-xl" gap="between-3xs">
      <Label.Sm color={SECONDARY_COLOR}>{name}</Label.Sm>
      <Body.Sm mode="mono" selectable>
        {value}
      </Body.Sm>
    </Box>
  );
}
