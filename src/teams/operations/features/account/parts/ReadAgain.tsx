import { Button } from '@kit/controls/buttons/Button';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Paragraph } from '@kit/typography/families';

/** In the place of what couldn't be read. */
export function ReadAgain({ text, onRetry, isLoading }: { text: string; onRetry: () => void; isLoading?: boolean }) {
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box role="alert" gap="between-md" alignItems="flex-start">
        <Paragraph.Sm color="element/foreground/content/on-surface-alternate">{text}</Paragraph.Sm>
        <Button content="Try again" color="secondary" size="small" isLoading={isLoading} onPress={onRetry} />
      </Box>
    </Card>
  );
}
