/*
 * Shows a page with 500 generated orders, where refreshing adds one and pressing a row puts its
 * number in the title.
 */
import { useState } from 'react';
import { PageFrame } from '../../screen/Page';
import { PageList } from '../../screen/PageList';
import { AmountRow } from '../../screen/rows';

export default function ListExample() {
  const [count, setCount] = useState(500);
  // Order numbers start at 1, so a plain truth test is enough to tell whether one was opened.
  const [opened, setOpened] = useState<number>();
  // Newest first: 500 down to 1, then 501 down to 1 after a refresh. Keys are the numbers
  // themselves, so existing rows keep theirs when one is added on top.
  const orders = Array.from({ length: count }, (_, index) => count - index);
  return (
    <PageFrame title={opened ? `Order ${opened}` : 'Orders'} leave="close">
      <PageList
        data={orders}
        keyExtractor={String}
        onRefresh={() => setCount(count + 1)}
        renderItem={({ item }) => (
          <AmountRow
            icon="receipt-regular"
            title={`Order ${item}`}
            note="Checking ••••4321"
            amount={`$${item}.00`}
            amountNote={`+${item} pts`}
            onPress={() => setOpened(item)}
          />
        )}
      />
    </PageFrame>
  );
}
