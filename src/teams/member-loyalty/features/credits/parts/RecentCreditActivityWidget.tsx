import { signedDollars } from '@app/shared/activity/rules';
import { externalLinks } from '@core/features/legal-documents/external-links';
import type { RewardsActivityEntry } from '@core/features/loyalty/types';
import { useCreditsActivityFeed } from '@core/features/loyalty-credits/hooks';
import { getDateString } from '@core/features/member-day/rules';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { AmountRow, RowGroup } from '@kit/screen/rows';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const toActivityItem = (entry: RewardsActivityEntry, position: number) => ({
  id: `${entry.title}-${position}`,
  title: entry.title,
  date: getDateString(entry.datetime),
  /** Dollars; negative when Zelk Cash or a credit was spent. */
  amount: entry.transactionAmount,
  icon: entry.categoryIcon,
  rewardsActivity: entry,
});

type ActivityItem = ReturnType<typeof toActivityItem>;

/** The latest credit activity. While it loads or after it fails, only the terms link shows. */
export function RecentCreditActivityWidget() {
  const activities = useCreditsActivityFeed().creditsWidgetsActivityFeed.map(toActivityItem);
  return (
    <Box gap="between-md">
      {activities.length > 0 && <RecentActivity activities={activities} />}
      <ZelkCashTermsAndConditions />
    </Box>
  );
}

const RecentActivity = ({ activities }: { activities: ActivityItem[] }) => (
  <RowGroup title="Zelk Credit activity" testID="credit-activity">
    {activities.map((item) => (
      <RecentActivityItem key={item.id} {...item} />
    ))}
  </RowGroup>
);

function RecentActivityItem({ icon, title, date, amount, rewardsActivity }: ActivityItem) {
  const { navigateTo } = useZelkNavigation();
  return (
    <AmountRow
      icon={icon}
      title={title}
      note={date}
      amount={amount ? signedDollars(amount) : ''}
      onPress={() => navigateTo('RewardsActivityDetails', { transactionId: rewardsActivity.uuid })}
    />
  );
}

export const ZelkCashTermsAndConditions = () => (
  <PressTarget
    role="link"
    reach={12}
    onPress={() => void openLink(externalLinks.Legal.ZelkCashTerms)}
    style={styles.terms}
  >
    <Label.Xs color={SECONDARY_COLOR} style={{ flexShrink: 1 }}>
      Zelk Cash Terms & Conditions
    </Label.Xs>
    <Icon token="caret-right-bold" size="content-2xs" color={SECONDARY_COLOR} />
  </PressTarget>
);

const styles = StyleSheet.create({
  terms: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 6 },
});
