import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';

export function EmptyStateMessage({ message }: { message: string }) {
  return (
    <Box alignItems="center" p="padding-7xl" radius="radius-lg" bg="element/background/container-low">
      <Paragraph.Sm color="element/foreground/content/on-surface-alternate" style={{ textAlign: 'center' }}>
        {message}
      </Paragraph.Sm>
    </Box>
  );
}
