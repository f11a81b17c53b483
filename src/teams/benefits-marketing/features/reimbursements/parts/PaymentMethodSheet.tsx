import { MethodRow } from '@app/shared/wallet/MethodRow';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Rows } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

interface Props {
  sheet: SheetController;
  cards: readonly WalletCreditCard[];
  selectedId?: number;
  onSelect: (id: number) => void;
}

/** A traditional claim names the card that paid for the purchase. */
export const PaymentMethodSheet = ({ sheet, cards, selectedId, onSelect }: Props) => (
  <SheetPartial
    ref={sheet.ref}
    accessibilityLabel="Payment method"
    toolbar={{
      mainContent: <Heading.Xs>How did you pay?</Heading.Xs>,
      actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={sheet.close} />,
    }}
  >
    {cards.length === 0 && <Secondary.Md>There are no cards in your wallet yet.</Secondary.Md>}
    <Box role="radiogroup" aria-label="Payment method">
      <Rows>
        {cards.map((card) => (
          <MethodRow
            key={card.id}
            method={card}
            isSelected={card.id === selectedId}
            onPress={() => {
              onSelect(card.id);
              sheet.close();
            }}
          />
        ))}
      </Rows>
    </Box>
  </SheetPartial>
);
