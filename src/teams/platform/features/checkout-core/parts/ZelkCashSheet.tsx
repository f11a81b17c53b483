import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Toggle } from '@kit/controls/selection/Toggle';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { ZelkCashContainer } from './ZelkCashContainer';

interface ContentProps {
  amount: Cents;
  enabled: boolean;
  onSave: (isEnabled: boolean) => void;
}

/** The choice stands only once it is saved. */
export function ZelkCashContent({ amount, enabled, onSave }: ContentProps) {
  const [isOn, setIsOn] = useState(enabled);
  return (
    <Box gap="between-2xl">
      <Box gap="between-xs">
        <Heading.Md>{'Zelk Cash'}</Heading.Md>
        <Secondary.Md>{'Put your Zelk Cash toward this payment. Your card pays the rest.'}</Secondary.Md>
      </Box>
      <ZelkCashContainer>
        <Box gap="between-3xs" flexShrink={1}>
          <Strong.Xxs>{'Use Zelk Cash'}</Strong.Xxs>
          <Secondary.Xs tabular>{`${formatCents(amount)} for this payment`}</Secondary.Xs>
        </Box>
        <Box>
          <Toggle isSelected={isOn} onPress={() => setIsOn(!isOn)} accessibilityLabel="Use Zelk Cash" />
        </Box>
      </ZelkCashContainer>
      <Button content="Save" size="large" behavior="fill" onPress={() => onSave(isOn)} />
    </Box>
  );
}

interface SheetProps {
  show: boolean;
  amount: Cents;
  isEnabled: boolean;
  onSave: (isEnabled: boolean) => void;
  onClose: () => void;
}

export default function ZelkCashSheet({ show, onSave, onClose, amount, isEnabled }: SheetProps) {
  const save = (isOn: boolean) => {
    onSave(isOn);
    onClose();
  };
  return (
    <SheetDialog
      show={show}
      close={onClose}
      accessibilityLabel="Zelk Cash"
      chromeOverlayFrost="ultra-light"
      chromeOverlayVariant="darken"
      toolbar={{
        actionLeft: <ButtonIcon icon="x-bold" color="harmony" accessibilityLabel="Close" onPress={onClose} />,
      }}
    >
      <ZelkCashContent amount={amount} enabled={isEnabled} onSave={save} />
    </SheetDialog>
  );
}
