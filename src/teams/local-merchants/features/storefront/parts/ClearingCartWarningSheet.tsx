import { useTask } from '@app/shared/tasks/use-task';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { StorefrontErrorMessages, storefrontStrings } from '../texts';

const { TITLE, DESCRIPTION, CONFIRM, CANCEL } = storefrontStrings.CLEAR_CART;

export const ClearingCartWarningHeader = ({ onClose }: { onClose: () => void }) => (
  <View style={styles.header}>
    <ButtonIcon icon="x-bold" treatment="ghost" color="secondary" accessibilityLabel="Close" onPress={onClose} />
  </View>
);

interface Props {
  isOpen: boolean;
  onClose: () => void;
  /** Empties the cart; the button is busy until it resolves. */
  onConfirm: () => unknown;
  /** What confirming does besides emptying the cart. */
  confirmText?: string;
}

/** Asks before a cart is emptied, because each store packs its own. */
export function ClearingCartWarningSheet({ isOpen, onClose, onConfirm, confirmText = CONFIRM }: Props) {
  const clearing = useTask(StorefrontErrorMessages.CART_ACTION);
  return (
    <SheetDialog show={isOpen} close={onClose} accessibilityLabel={TITLE}>
      <Box gap="between-md" pt="padding-3xl">
        <ClearingCartWarningHeader onClose={onClose} />
        <Box gap="between-xs">
          <Heading.Sm>{TITLE}</Heading.Sm>
          <Secondary.Md>{DESCRIPTION}</Secondary.Md>
        </Box>
        <Box gap="between-sm">
          <Button
            content={confirmText}
            color="contrast"
            size="large"
            behavior="fill"
            isLoading={clearing.isRunning}
            onPress={() => void clearing.run(onConfirm)}
          />
          <Button content={CANCEL} color="secondary" size="large" behavior="fill" onPress={onClose} />
        </Box>
      </Box>
    </SheetDialog>
  );
}
ClearingCartWarningSheet.displayName = 'ClearingCartWarningSheet';

const styles = StyleSheet.create({ header: { flexDirection: 'row', marginLeft: -8 } });
