import type { CheckoutItem } from '@core/features/checkout/types';
import { formatCents } from '@core/services/format/money';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ItemRow, LinkRow, Rows } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Heading } from '@kit/typography/families';
import { type Ref, useRef } from 'react';

export const ProductLineItem = ({ name = 'Item', details, quantity = 1, imageUrl, amountCents }: CheckoutItem) => (
  <ItemRow
    leading={imageUrl ? <Thumbnail variant="image" src={imageUrl} /> : <Thumbnail icon="shopping-bag-regular" />}
    title={quantity > 1 ? `${quantity} × ${name}` : name}
    note={details}
    trailing={amountCents !== undefined && <Strong.Xxs tabular>{formatCents(amountCents)}</Strong.Xxs>}
  />
);

interface CartItemsSheetProps {
  ref: Ref<SheetHandle>;
  title: string;
  items: readonly CheckoutItem[];
}

export const CartItemsSheet = ({ ref, title, items }: CartItemsSheetProps) => (
  <SheetPartial ref={ref} toolbar={{ mainContent: <Heading.Xs>{title}</Heading.Xs> }} testID="cart-items">
    <Rows>
      {items.map((item, index) => (
        <ProductLineItem key={`${index} ${item.name}`} {...item} />
      ))}
    </Rows>
  </SheetPartial>
);

interface MultiItemSummaryRowProps {
  title: string;
  items: readonly CheckoutItem[];
}

/** Several items in one row; a press shows them all. */
export function MultiItemSummaryRow({ title, items }: MultiItemSummaryRowProps) {
  const sheet = useRef<SheetHandle>(null);
  const [first, ...others] = items;
  return (
    <>
      <LinkRow
        leading={
          first?.imageUrl ? (
            <Thumbnail variant="image" src={first.imageUrl} />
          ) : (
            <Thumbnail icon="shopping-bag-regular" />
          )
        }
        title={first?.name ?? title}
        note={`and ${others.length} more`}
        onPress={() => sheet.current?.open()}
      />
      <CartItemsSheet ref={sheet} title={title} items={items} />
    </>
  );
}
