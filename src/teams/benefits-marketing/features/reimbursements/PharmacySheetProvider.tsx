import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { deferNavigationUntilSheetClosed } from '@core/features/wallet/method-selection';
import type { Navigate } from '@core/services/navigation/route-params';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import type { IconToken } from '@kit/icons/icon-token';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type ReactElement, type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { ListRowSeparator, sheetListStyles, TitleContainer } from './parts/list-pieces';
import { NoPurchases } from './parts/NoPurchases';
import { PurchaseSheet } from './parts/PurchaseSheet';
import { Transaction } from './parts/Transaction';
import { PharmacySheetContextProvider, type PharmacySheetName } from './sheets-context';
import { useEligibleTransactionRowRenderer } from './use-eligible-row';
import { useReimbursedRowRenderer } from './use-reimbursed-row';

interface ListSheetProps {
  sheet: SheetController;
  title: string;
  text: string;
  items: readonly PharmacyTransaction[];
  renderRow: (purchase: PharmacyTransaction) => ReactElement;
  errorTitle: string;
  emptyState: { iconName: IconToken; message: string };
}

type PurchaseListProps = Pick<ListSheetProps, 'items' | 'renderRow' | 'emptyState'> & { header?: ReactElement };

const PurchaseList = ({ items, renderRow, emptyState, header }: PurchaseListProps) => (
  <Transaction.FlatList
    items={items}
    header={header}
    emptyState={emptyState}
    containerStyle={sheetListStyles.content}
    renderItem={(purchase, _, isLast) => (
      <View>
        {renderRow(purchase)}
        <ListRowSeparator isLast={isLast} />
      </View>
    )}
  />
);

function ListSheet({ sheet, title, text, errorTitle, ...list }: ListSheetProps) {
  const heading = (
    <TitleContainer>
      <Heading.Md>{title}</Heading.Md>
      <Secondary.Sm>{text}</Secondary.Sm>
    </TitleContainer>
  );
  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel={title}
      snapPoints={['85%']}
      enableScroll={false}
      isContentDraggable={false}
      contentContainerStyle={{ flex: 1, paddingHorizontal: 0 }}
      toolbar={{
        actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={sheet.close} />,
      }}
    >
      {list.items.length > 0 ? (
        // In large text, the heading alone can fill a small phone.
        <PurchaseList {...list} header={heading} />
      ) : (
        <Box flex={1} px="padding-4xl">
          {heading}
          <NoPurchases errorTitle={errorTitle}>
            <PurchaseList {...list} />
          </NoPurchases>
        </Box>
      )}
    </SheetPartial>
  );
}

const EligibleSheet = ({ sheet, items }: Pick<ListSheetProps, 'sheet' | 'items'>) => (
  <ListSheet
    sheet={sheet}
    items={items}
    title="Eligible purchases"
    text="Get paid back from your HSA or FSA for what you already bought."
    renderRow={useEligibleTransactionRowRenderer()}
    errorTitle="We couldn’t load your purchases"
    emptyState={{ iconName: 'pill-bottle-regular', message: 'No eligible purchases right now' }}
  />
);

const HistorySheet = ({ sheet, items }: Pick<ListSheetProps, 'sheet' | 'items'>) => (
  <ListSheet
    sheet={sheet}
    items={items}
    title="Reimbursement history"
    text="Follow your claims from submission to payment."
    renderRow={useReimbursedRowRenderer()}
    errorTitle="We couldn’t load your claims"
    emptyState={{ iconName: 'receipt-regular', message: 'Your claims will show up here' }}
  />
);

interface Props {
  eligibleTransactions: readonly PharmacyTransaction[];
  reimbursedTransactions: readonly PharmacyTransaction[];
  /** Also open with `openPurchase`, but are in neither list. */
  otherTransactions?: readonly PharmacyTransaction[];
  navigateTo: Navigate;
  children: ReactNode;
}

/** Gives the health tab's sections their sheets: both lists of purchases, and one purchase. */
export function PharmacySheetProvider({
  eligibleTransactions,
  reimbursedTransactions,
  otherTransactions = [],
  navigateTo,
  children,
}: Props) {
  const eligible = useZelkSheet();
  const history = useZelkSheet();
  const details = useZelkSheet();
  const [openedId, setOpenedId] = useState<string>();
  const purchase = [...eligibleTransactions, ...reimbursedTransactions, ...otherTransactions].find(
    ({ id }) => id === openedId,
  );
  const lists: Record<PharmacySheetName, SheetController> = {
    eligibleTransactions: eligible,
    reimbursementHistory: history,
  };

  function openPurchase({ id }: PharmacyTransaction) {
    setOpenedId(id);
    details.open();
  }

  const openSheet = (name: PharmacySheetName) => lists[name].open();
  const goTo =
    (route: 'AutomaticHealthcareSavingsV2' | 'AutomaticHealthcareSavingsOrderMore') =>
    ({ id: transactionId }: PharmacyTransaction) =>
      navigateTo(route, { transactionId });
  const reimburse = goTo('AutomaticHealthcareSavingsV2');
  const orderAgain = goTo('AutomaticHealthcareSavingsOrderMore');

  const leaveFor = (open: typeof reimburse) => (chosen: PharmacyTransaction) => {
    for (const sheet of [details, eligible, history]) sheet.close();
    deferNavigationUntilSheetClosed(() => open(chosen));
  };
  const fromSheet = { reimburse: leaveFor(reimburse), orderAgain: leaveFor(orderAgain) };

  return (
    <>
      <PharmacySheetContextProvider value={{ openSheet, openPurchase, reimburse, orderAgain }}>
        {children}
      </PharmacySheetContextProvider>
      <PharmacySheetContextProvider value={{ openSheet, openPurchase, ...fromSheet }}>
        <EligibleSheet sheet={eligible} items={eligibleTransactions} />
        <HistorySheet sheet={history} items={reimbursedTransactions} />
        <PurchaseSheet
          sheet={details}
          purchase={purchase}
          onReimburse={fromSheet.reimburse}
          onOrderAgain={fromSheet.orderAgain}
        />
      </PharmacySheetContextProvider>
    </>
  );
}
