import { ActivityIcon, RecentActivityItem } from '@app/shared/activity/RecentActivityItem';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { formatTransaction } from '@core/features/zelk-card/transactions';
import type { CardTransaction, TransactionBenefit } from '@core/features/zelk-card/types';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { ItemRow } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';
import { formatBenefitValue } from '../rules';

export const CREDIT_COLOR = 'validation/foreground/content/success';

const CATEGORIES = new Map([
  ['DINING', { icon: 'fork-knife-regular', label: 'Dining' }],
  ['GROCERY', { icon: 'shopping-basket-regular', label: 'Groceries' }],
  ['FITNESS', { icon: 'barbell-regular', label: 'Fitness' }],
  ['PHARMACY', { icon: 'pill-regular', label: 'Pharmacy' }],
  ['SHOPPING', { icon: 'shopping-bag-regular', label: 'Shopping' }],
  ['TRAVEL', { icon: 'airplane-regular', label: 'Travel' }],
  ['RIDESHARE', { icon: 'car-regular', label: 'Rides' }],
  ['EXPERIENCES', { icon: 'ticket-regular', label: 'Experiences' }],
  ['MORTGAGE', { icon: 'house-regular', label: 'Mortgage' }],
  ['RENT', { icon: 'house-regular', label: 'Rent' }],
]);

const TYPE_LABELS = new Map([
  ['PAYMENT', 'Payment'],
  ['CREDIT', 'Credit'],
]);

export const categoryOf = ({ merchant }: CardTransaction) => CATEGORIES.get(merchant?.category ?? '');

const describeKind = (item: CardTransaction) => categoryOf(item)?.label ?? TYPE_LABELS.get(item.type) ?? '';

const toActivityItem = (item: CardTransaction) => ({
  ...formatTransaction(item),
  rawTitle: item.merchant?.rawName ?? '',
});

/** In the color of the merchant's category. */
export function TransactionIcon({ transaction, size }: { transaction: CardTransaction; size?: 'lg' }) {
  const item = toActivityItem(transaction);
  const category = transaction.merchant?.category ?? item.category;
  return (
    <ActivityIcon
      size={size}
      entry={{ ...item, category, categoryIcon: categoryOf(transaction)?.icon ?? item.categoryIcon }}
    />
  );
}

export function TransactionBenefitRow({ icon, label, value }: { icon: string; label: string; value?: string }) {
  return (
    <Row style={styles.line}>
      <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
      <Secondary.Xs mask numberOfLines={1} style={styles.label}>
        {label}
      </Secondary.Xs>
      {value && (
        <Secondary.Xs mask tabular>
          {value}
        </Secondary.Xs>
      )}
    </Row>
  );
}

const BenefitLine = ({ benefit }: { benefit: TransactionBenefit }) => (
  <TransactionBenefitRow
    icon={benefit.icon ?? 'dollar-coins-fill'}
    label={benefit.name}
    value={formatBenefitValue(benefit)}
  />
);

interface Props {
  item: CardTransaction;
  /** Takes the place of the category. */
  note?: string;
  onPress: (transaction: CardTransaction) => void;
}

const Cardholder = ({ item }: Pick<Props, 'item'>) =>
  item.card?.nameOnCard ? <TransactionBenefitRow icon="user-fill" label={item.card.nameOnCard} /> : null;

/** The first generation's row. */
export const TransactionRow = ({
  item,
  onPress,
  note = describeKind(item),
  mobileEnabledActivityFeed,
}: Props & { mobileEnabledActivityFeed?: boolean }) => (
  <RecentActivityItem
    activityItem={toActivityItem(item)}
    shouldHideBenefits
    note={note}
    mobileEnabledActivityFeed={mobileEnabledActivityFeed}
    eyebrow={<Cardholder item={item} />}
    onPress={() => onPress(item)}
  />
);

/** Also shows what the transaction earned. */
export function TransactionRowV2({ item, onPress, note = describeKind(item) }: Props) {
  const { title, transactionAmount } = formatTransaction(item);
  // Points go under the amount, and any other benefit gets a line.
  const benefit = item.benefits?.find(({ amount, currencyCode }) => typeof amount === 'number' && !currencyCode);
  const otherBenefits = item.benefits?.filter((other) => other !== benefit) ?? [];
  return (
    <ItemRow
      leading={<TransactionIcon transaction={item} />}
      title={title}
      note={
        <>
          <Secondary.Xs>{note}</Secondary.Xs>
          <Cardholder item={item} />
          {otherBenefits.map((other) => (
            <BenefitLine key={other.name} benefit={other} />
          ))}
        </>
      }
      trailing={
        <Box alignItems="flex-end">
          <Strong.Xxs mask tabular color={transactionAmount < 0 ? CREDIT_COLOR : undefined}>
            {formatCardAmount(transactionAmount)}
          </Strong.Xxs>
          {benefit && (
            <Secondary.Xs mask tabular color="visual/accent/accent-primary">
              {formatBenefitValue(benefit)}
            </Secondary.Xs>
          )}
        </Box>
      }
      onPress={() => onPress(item)}
    />
  );
}

const styles = StyleSheet.create({ line: { gap: 6 }, label: { flex: 1 } });
