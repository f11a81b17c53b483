import { canOrderAgain, isEligibleTransaction } from '@core/features/pharmacy/rules';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { type Cents, formatCents } from '@core/services/format/money';
import { formatDate } from '@core/services/time/date-pattern';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Display, Heading } from '@kit/typography/families';
import { describeClaimStatus, splitLocation } from '../rules';
import { useClaimRefusal, useIsClaimingOn } from '../use-pharmacy-state';
import { IneligibleItemsList, ItemRow } from './items';
import { AmountDateContainer, ButtonContainer, ContentContainer, HeaderContainer, SheetContent } from './list-pieces';

interface Props {
  sheet: SheetController;
  purchase?: PharmacyTransaction;
  onReimburse: (purchase: PharmacyTransaction) => void;
  onOrderAgain: (purchase: PharmacyTransaction) => void;
}

type PurchaseProps = Omit<Props, 'sheet'> & { purchase: PharmacyTransaction };

/** What the purchase is about: its claim, what can be claimed, or just what it cost. */
function headlineOf(purchase: PharmacyTransaction, refusal?: string): [label: string, cents: Cents] {
  if (purchase.claimStatus) return ['Claimed', purchase.hsaFsaTransferableAmountCents];
  if (isEligibleTransaction(purchase) && !refusal)
    return ['Eligible for reimbursement', purchase.hsaFsaTransferableAmountCents];
  return ['Total', purchase.transactionAmountCents];
}

function Purchase({ purchase, onReimburse, onOrderAgain }: PurchaseProps) {
  const canReimburse = useIsClaimingOn();
  const refusal = useClaimRefusal()(purchase);
  const isOpen = isEligibleTransaction(purchase);
  const { claimStatus, claimSubmittedTime, location, transactionTime } = purchase;
  const { store, address } = splitLocation(location);
  const covered = [...purchase.transferableItems, ...purchase.transferredItems];
  const status = describeClaimStatus(claimStatus);
  const [label, cents] = headlineOf(purchase, refusal);
  const dayOf = (time: string) => formatDate(new Date(time), 'MMMM D, YYYY');
  return (
    <SheetContent>
      <HeaderContainer>
        <AmountDateContainer>
          <Secondary.Sm>{label}</Secondary.Sm>
          <Display.Sm mask isHeading={false}>
            {formatCents(cents)}
          </Display.Sm>
          <Secondary.Sm mask>{[store, address].filter(Boolean).join(', ')}</Secondary.Sm>
          <Secondary.Sm mask>{`Purchased ${dayOf(transactionTime)}`}</Secondary.Sm>
          {claimSubmittedTime && <Secondary.Sm mask>{`Claimed ${dayOf(claimSubmittedTime)}`}</Secondary.Sm>}
        </AmountDateContainer>
        {claimStatus && <Badge content={status.label} color={status.tone} style={{ alignSelf: 'flex-start' }} />}
        {status.note && <Secondary.Sm>{status.note}</Secondary.Sm>}
      </HeaderContainer>
      <ContentContainer>
        {covered.length > 0 && (
          <Box gap="between-md">
            <Heading.Xxs>Eligible items</Heading.Xxs>
            {covered.map((item) => (
              <ItemRow key={item.id} item={item} />
            ))}
          </Box>
        )}
        <IneligibleItemsList items={purchase.nonTransferableItems} />
      </ContentContainer>
      <ButtonContainer>
        {isOpen && canReimburse && refusal && <Secondary.Sm>{refusal}</Secondary.Sm>}
        {isOpen && canReimburse && !refusal && (
          <Button
            content="Reimburse"
            size="large"
            behavior="fill"
            offReason={purchase.isPending && 'Available once this purchase posts'}
            onPress={() => onReimburse(purchase)}
          />
        )}
        {canOrderAgain(purchase) && (
          <Button
            content="Order again"
            color="secondary"
            size="large"
            behavior="fill"
            onPress={() => onOrderAgain(purchase)}
          />
        )}
      </ButtonContainer>
    </SheetContent>
  );
}

/** One purchase with its items, and how far its claim has come. */
export const PurchaseSheet = ({ sheet, purchase, ...actions }: Props) => (
  <SheetPartial
    ref={sheet.ref}
    accessibilityLabel="Purchase"
    testID="purchase-sheet"
    toolbar={{
      mainContent: <Heading.Xs>Purchase</Heading.Xs>,
      actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={sheet.close} />,
    }}
  >
    {purchase && <Purchase purchase={purchase} {...actions} />}
  </SheetPartial>
);
