import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Paragraph } from '@kit/typography/families';

interface Props {
  /** What could not be looked at: "your autopay". */
  what: string;
  onRetry: () => void;
  onGoOn: () => void;
}

/** A step that could not be read never counts as one with nothing to end. */
export function NotChecked({ what, onRetry, onGoOn }: Props) {
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box role="alert" gap="between-lg">
        <Paragraph.Md>
          {`We couldn’t check ${what}. It may still be active, so please try again before you continue.`}
        </Paragraph.Md>
        <Box gap="between-sm">
          <RetryButton behavior="fill" onRetry={onRetry} />
          <Button
            content={`Continue without checking ${what}`}
            color="secondary"
            treatment="ghost"
            behavior="fill"
            onPress={onGoOn}
          />
        </Box>
      </Box>
    </Card>
  );
}
