import { formatCurrencyFromCents } from '@core/features/checkout/rules';
import type { CheckoutItem } from '@core/features/checkout/types';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { type Ref, useRef } from 'react';
import { QUIET, Rows } from './rows';

export const ProductLineItem = ({ name = '', details, quantity = 1, imageUrl, amountCents }: CheckoutItem) => (
  <InteractiveRow
    leading={imageUrl ? <Thumbnail variant="image" src={imageUrl} /> : <Thumbnail icon="shopping-bag-regular" />}
    middle={
      <Box gap="between-3xs">
        <Heading.Xxs>{quantity > 1 ? `${quantity} × ${name}` : name}</Heading.Xxs>
        {details && <Body.Xs color={QUIET}>{details}</Body.Xs>}
      </Box>
    }
    trailing={amountCents !== undefined && <Heading.Xxs tabular>{formatCurrencyFromCents(amountCents)}</Heading.Xxs>}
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
      <InteractiveRow
        leading={
          first?.imageUrl ? (
            <Thumbnail variant="image" src={first.imageUrl} />
          ) : (
            <Thumbnail icon="shopping-bag-regular" />
          )
        }
        middle={
          <Box gap="between-3xs">
            <Heading.Xxs>{first?.name}</Heading.Xxs>
            <Body.Xs color={QUIET}>{`and ${others.length} more`}</Body.Xs>
          </Box>
        }
        trailing={<Icon token="caret-right-regular" size="content-xs-h" />}
        onPress={() => sheet.current?.open()}
      />
      <CartItemsSheet ref={sheet} title={title} items={items} />
    </>
  );
}
