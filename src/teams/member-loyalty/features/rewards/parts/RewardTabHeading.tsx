import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

export function RewardTabHeading({ title, description }: { title: string; description: string }) {
  return (
    <Box gap="between-xs">
      <Heading.Md>{title}</Heading.Md>
      <Secondary.Md>{description}</Secondary.Md>
    </Box>
  );
}
