/*
 * Confirms an activated offer in a dialog that keeps no state of its own. The Done button and the
 * dialog's close both call onClose, and it is the parent that hides the dialog by clearing
 * activation.
 */
import { VelloraThumbnailStack } from '@app/shared/offers/HighlightedThumbnail';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import type { InstantOfferActivation } from '../requests';

/** Says what an instant offer gave. Open while there is an activation. */
export function InstantOfferModal({
  activation,
  onClose,
}: {
  /**
   * Undefined is the closed state. An activation without points still opens the dialog.
   */
  activation?: InstantOfferActivation;
  onClose: () => void;
}) {
  // Undefined and 0 are treated alike: both give the title 'Offer activated' and the line about
  // the account. Any other number goes into the title, and that line is left out.
  const points = activation?.points;
  return (
    <SheetDialog show={activation !== undefined} close={onClose} accessibilityLabel="Offer activated">
      <Box alignItems="center" gap="between-lg" py="padding-4xl">
        <VelloraThumbnailStack />
        <Box gap="between-2xs">
          <Heading.Lg style={styles.centered}>
            {points ? `${formatNumber(points)} points added` : 'Offer activated'}
          </Heading.Lg>
          {!points && <Secondary.Md style={styles.centered}>It’s on your account.</Secondary.Md>}
        </Box>
        <Button content="Done" color="context" size="large" behavior="fill" onPress={onClose} />
      </Box>
    </SheetDialog>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
