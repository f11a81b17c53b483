import { CopyToClipboardButton } from '@kit/controls/buttons/CopyToClipboardButton';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';

/** A booking's reference, with a button that copies it. */
export const BookingReferenceNumber = ({ bookingRef }: { bookingRef: string }) => (
  <Box flexDirection="row" alignItems="center" gap="between-2xs">
    <Strong.Xxs tabular style={{ flexShrink: 1 }}>
      {bookingRef}
    </Strong.Xxs>
    <CopyToClipboardButton text={bookingRef} iconSize="content-xs" accessibilityLabel="Copy booking reference" />
  </Box>
);
