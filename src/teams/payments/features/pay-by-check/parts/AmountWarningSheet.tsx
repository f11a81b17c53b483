import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { ContinueButton } from './check-pieces';

interface Props {
  sheetRef: SheetController['ref'];
  onClose: () => void;
  onEnterAmount: () => void;
}

const TITLE = 'Enter amount before sending check';

export const AmountWarningSheet = ({ sheetRef, onClose, onEnterAmount }: Props) => (
  <SheetPartial
    ref={sheetRef}
    accessibilityLabel={TITLE}
    chromeOverlayVariant="darken"
    chromeOverlayFrost="medium"
    toolbar={{
      alignment: 'centered',
      hasBackground: true,
      actionLeft: (
        <ButtonIcon icon="x-bold" size="small" color="harmony" accessibilityLabel="Close" onPress={onClose} />
      ),
    }}
  >
    <Box gap="between-md">
      <Heading.Md>{TITLE}</Heading.Md>
      <Secondary.Md>Please enter the payment amount before scanning your check.</Secondary.Md>
      <ContinueButton content="Enter amount" onPress={onEnterAmount} />
    </Box>
  </SheetPartial>
);
