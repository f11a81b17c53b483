import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const FROST = { chromeOverlayFrost: 'light', chromeOverlayVariant: 'vibrancy' } as const;

export const CardActivationSheet = ({
  sheetRef,
  onActivate,
}: {
  sheetRef: SheetController['ref'];
  onActivate: () => void;
}) => (
  <SheetPartial {...FROST} ref={sheetRef} accessibilityLabel="Activate your card">
    <Box alignItems="center" gap="between-sm" py="padding-4xl">
      <Icon token="warning-regular" size="content-2xl" color={SECONDARY_COLOR} />
      <Heading.Md>Activate your card</Heading.Md>
      <Secondary.Md style={styles.centered}>
        You need to activate your card before you can initiate a balance transfer.
      </Secondary.Md>
    </Box>
    <Button content="Activate card" size="large" behavior="fill" onPress={onActivate} />
  </SheetPartial>
);

const TextLine = ({ width }: { width: `${number}%` }) => (
  <Box bg="element/background/container-high" radius="radius-max" style={{ width, height: 8 }} />
);

const StatementIllustration = () => (
  <Box aria-hidden bg="element/background/container" radius="radius-lg" p="padding-4xl">
    <Box bg="element/background/surface" radius="radius-xs" p="padding-3xl" gap="between-sm">
      <Icon token="bank-regular" size="content-md" />
      <TextLine width="90%" />
      <TextLine width="70%" />
      <TextLine width="80%" />
      <Box
        borderColor="visual/accent/accent-primary"
        radius="radius-xs"
        p="padding-lg"
        mt="between-sm"
        style={styles.address}
      >
        <Label.Sm>Mail payments to</Label.Sm>
        <Secondary.Xs>{'PO Box 1234\nAnytown, NY 10001'}</Secondary.Xs>
      </Box>
    </Box>
  </Box>
);

export const HelpFindBankSheet = ({ sheetRef, onClose }: { sheetRef: SheetController['ref']; onClose: () => void }) => (
  <SheetPartial
    {...FROST}
    ref={sheetRef}
    accessibilityLabel="How do I find my bank's address?"
    toolbar={{
      alignment: 'centered',
      hasBorder: false,
      hasBackground: false,
      actionLeft: <ButtonIcon icon="x-regular" color="harmony" accessibilityLabel="Close" onPress={onClose} />,
    }}
  >
    <Box gap="between-md">
      <Heading.Md>How do I find my bank's address?</Heading.Md>
      <Secondary.Md>
        Your bank's address is printed on your monthly statement, usually near the payment instructions:
      </Secondary.Md>
      <StatementIllustration />
      <Secondary.Md>Note that this may be different from your local branch address.</Secondary.Md>
    </Box>
  </SheetPartial>
);

const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  address: { borderWidth: 2, alignSelf: 'flex-end' },
});
