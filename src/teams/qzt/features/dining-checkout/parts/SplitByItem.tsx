/*
 * Shows the items of a check with a checkbox each, so that diners can mark what they had and pay
 * for it. Items and marks come from the live connection, while a tap shows at once through a local
 * pending entry until its write is done. The diner's own unpaid items make up the amount on the
 * button, and useConfirmSplitByItem takes it from there.
 */
import type { DiningCheck } from '@core/features/dining/types';
import { formatCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, Rows } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SplitItemEntry } from '../live/documents';
import type { useFirebaseConnection2 } from '../live/use-split-items';
import { isPaid, useConfirmSplitByItem } from '../use-confirm-split-by-item';

/**
 * Half a blink: the dot is on for 500 ms and off for 500 ms, so it blinks once a second.
 */
const BLINK_MS = 500;

/** Shows that others' marks appear as they are made. */
function LiveMark() {
  const { newTheme } = useZelkTheme();
  const isStill = useReducedMotion();
  const [isShown, setIsShown] = useState(true);
  // With reduced motion no timer is started. The cleanup stops a running one when that setting
  // changes or the mark goes away.
  useEffect(() => {
    if (isStill) return undefined;
    const timer = setInterval(() => setIsShown((wasShown) => !wasShown), BLINK_MS);
    return () => clearInterval(timer);
  }, [isStill]);
  const backgroundColor = newTheme.color['validation/background/success'];
  // Checks isStill as well, because the setting may come on while the dot is in its off half,
  // where it would otherwise stay.
  return <View style={[styles.live, { backgroundColor, opacity: isShown || isStill ? 1 : 0 }]} />;
}

interface Props {
  live: ReturnType<typeof useFirebaseConnection2>;
  check: DiningCheck;
  orderId: string;
  isLocked: boolean;
  refreshSplitPay: () => unknown;
  onClose: () => void;
}

/** The check's items, for each diner to mark their own. */
export function SplitByItem({ live, check, orderId, isLocked, refreshSplitPay, onClose }: Props) {
  const { items, currentUserId, connectionStatus, selectItem, deselectItem } = live;
  /** Marks on their way to the document store. */
  const [pending, setPending] = useState<Record<string, boolean>>({});
  // A paid item is nobody's to mark, so it isn't counted again even for the diner who had selected
  // it. Otherwise a pending entry wins over the live one, and a pending false has to count too: an
  // item just unmarked shows as such while selectedBy still names this diner.
  const isMine = (item: SplitItemEntry) => !isPaid(item) && (pending[item.id] ?? item.selectedBy === currentUserId);
  const own = items.filter(isMine);
  // Whole cents before tax: items of 1250 and 800 make 2050.
  const ownCents = own.reduce((sum, { amountCents }) => sum + amountCents, 0);
  const { confirm, isConfirming, error, clearError } = useConfirmSplitByItem({
    orderId,
    checkId: check.id,
    checkTotal: check.checkAmounts.requiredTotalAmountCents,
    items,
    currentUserId,
    disableSplitByItem: isLocked,
    refreshSplitPay,
    onClose,
  });

  async function toggle(item: SplitItemEntry) {
    const isMarked = !isMine(item);
    clearError();
    // Builds on the latest marks, so tapping a second item while the first is being written keeps
    // both entries.
    setPending((marks) => ({ ...marks, [item.id]: isMarked }));
    await (isMarked ? selectItem(item.id) : deselectItem(item.id));
    // Drops this item's entry and keeps the others. From here on the live item decides again.
    setPending(({ [item.id]: _, ...others }) => others);
  }

  function describe(item: SplitItemEntry): string | undefined {
    if (isPaid(item)) return 'Paid';
    if (isMine(item)) return 'Yours';
    return item.selectedBy ? 'Someone else has this' : undefined;
  }

  const buttonText = own.length > 0 ? `Continue with ${formatCents(ownCents)} plus tax` : 'Continue';
  // Without items, a connection that isn't there yet counts as loading. In any other state the
  // diner is offered a retry.
  if (items.length === 0) {
    // The store may also answer without any of them.
    if (connectionStatus === 'disconnected') return <LoadingRows />;
    return <ErrorState title="We couldn’t load the items" onRetry={live.retry} error={undefined} />;
  }
  return (
    <Box gap="between-lg">
      <View style={styles.status}>
        <LiveMark />
        <Secondary.Xs style={{ flexShrink: 1 }}>Tap what you had. Everyone at your table sees it.</Secondary.Xs>
      </View>
      <Rows>
        {items.map((item) => {
          // Unpaid items can be tapped if they are the diner's own or unmarked, so nobody takes
          // over another's mark from here.
          const isOpen = !isPaid(item) && (isMine(item) || !item.selectedBy);
          // Two soups read as 2 × Soup, a single one just as Soup.
          const name = item.quantity > 1 ? `${item.quantity} × ${item.name}` : item.name;
          return (
            <ItemRow
              key={item.id}
              leading={<Checkbox isSelected={isMine(item)} isDisabled={!isOpen} removePadding />}
              title={name}
              note={describe(item)}
              trailing={<Strong.Xxs tabular>{formatCents(item.amountCents)}</Strong.Xxs>}
              isDisabled={!isOpen}
              onPress={() => void toggle(item)}
            />
          );
        })}
      </Rows>
      <ErrorText>{error}</ErrorText>
      <SpokenMessage text={buttonText} />
      <Button
        content={buttonText}
        size="large"
        behavior="fill"
        isLoading={isConfirming}
        // Only what the document store holds is paid for.
        isWaiting={Object.keys(pending).length > 0}
        onPress={() => void confirm(own.length)}
      />
    </Box>
  );
}

const styles = StyleSheet.create({
  status: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  live: { width: 8, height: 8, borderRadius: 4 },
});
