import type { DEFAULT_SESSION_STATE_COPY } from '@core/features/checkout/copy';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

interface Props {
  isShown: boolean;
  copy: typeof DEFAULT_SESSION_STATE_COPY;
  onStay: () => void;
  onLeave: () => void;
}

/** Asks before the member leaves an order of which nobody knows yet whether it went through. */
export const LeavePrompt = ({ isShown, copy, onStay, onLeave }: Props) => (
  <SheetDialog show={isShown} close={onStay} accessibilityLabel={copy.leaveTitle}>
    <Box gap="between-2xl" pt="padding-4xl">
      <Box gap="between-xs">
        <Heading.Md>{copy.leaveTitle}</Heading.Md>
        <Secondary.Md>{copy.leaveBody}</Secondary.Md>
      </Box>
      <Box gap="between-sm">
        <Button content={copy.stay} size="large" behavior="fill" onPress={onStay} />
        <Button content={copy.leave} size="large" behavior="fill" treatment="ghost" onPress={onLeave} />
      </Box>
    </Box>
  </SheetDialog>
);
