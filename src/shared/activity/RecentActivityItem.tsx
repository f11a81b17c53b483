import type { RewardsActivityEntry } from '@core/features/loyalty/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { AmountRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { ComponentProps, ReactNode } from 'react';
import { amountsOf, describeDay, unlistedBenefitsOf } from './rules';
import { getCategoryContext } from './spend-categories';

const HOUSING = ['RENT', 'MORTGAGE'];

export const ActivityIcon = ({
  entry,
  ...tile
}: { entry: RewardsActivityEntry } & ComponentProps<typeof Thumbnail>) => (
  <ThemeProvider
    colorOptions={{ context: getCategoryContext(HOUSING.includes(entry.category) ? 'HOME' : entry.category) }}
  >
    <Thumbnail
      variant={entry.categoryIconUrl ? 'image' : 'icon-tile'}
      src={entry.categoryIconUrl}
      icon={entry.categoryIcon}
      backgroundColor="action/background/context-container"
      iconColor="action/foreground/content/on-context-container"
      {...tile}
    />
  </ThemeProvider>
);

interface Props {
  activityItem: RewardsActivityEntry;
  onPress?: () => void;
  /** The full feed also names the credits that the two amounts at the row's end leave out. */
  mobileEnabledActivityFeed?: boolean;
  shouldHideBenefits?: boolean;
  /** When it happened or, in a list under dates, of what kind it is. */
  note: string;
  /** A line of its own above the date. */
  eyebrow?: ReactNode;
}

export function RecentActivityItem({
  activityItem,
  onPress,
  mobileEnabledActivityFeed,
  shouldHideBenefits,
  note,
  eyebrow,
}: Props) {
  const entry = shouldHideBenefits ? { ...activityItem, benefits: [] } : activityItem;
  const [amount = '', amountNote] = amountsOf(entry);
  const notes = [note, ...(mobileEnabledActivityFeed ? unlistedBenefitsOf(entry) : [])];
  return (
    <AmountRow
      leading={<ActivityIcon entry={entry} />}
      title={entry.title}
      note={
        <>
          {eyebrow}
          <Secondary.Xs>{notes.join(' · ')}</Secondary.Xs>
        </>
      }
      amount={amount}
      amountNote={amountNote}
      onPress={onPress}
    />
  );
}

/** An entry with its day, which opens its details. */
export function ActivityRow({
  item,
  mobileEnabledActivityFeed,
}: { item: RewardsActivityEntry } & Pick<Props, 'mobileEnabledActivityFeed'>) {
  const { navigateTo } = useZelkNavigation();
  return (
    <RecentActivityItem
      activityItem={item}
      mobileEnabledActivityFeed={mobileEnabledActivityFeed}
      note={describeDay(item)}
      onPress={() => navigateTo('RewardsActivityDetails', { transactionId: item.uuid })}
    />
  );
}
