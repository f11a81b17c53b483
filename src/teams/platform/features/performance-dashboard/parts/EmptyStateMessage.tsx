/*
 * Centres a short message in a padded, rounded box, to fill a place without data.
 */
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';

export function EmptyStateMessage({ message }: { message: string }) {
  return (
    <Box alignItems="center" p="padding-7xl" radius="radius-lg" bg="element/background/container-low">
      <Secondary.Sm style={{ textAlign: 'center' }}>{message}</Secondary.Sm>
    </Box>
  );
}
