/*
 * Shows recent activity by giving `RecentActivity` a row of its own. The row takes its amounts and
 * day from the shared activity rules, picks the icon's theme by the entry's category, and opens
 * the details by the entry's `uuid`.
 */
import { amountsOf, describeDay } from '@app/shared/activity/rules';
import {
  ACTIVITY_CONTEXTS,
  RecentActivity,
} from '@app/teams/member-rewards/features/placements/widgets/RecentActivity';
import type { RewardsActivityEntry } from '@core/features/loyalty/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ownValue } from '@core/services/utilities/own-value';
import { Icon } from '@kit/icons/Icon';
import { AmountRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { replayClass } from '@kit/styles/replay-class';
import type { ColorOptions } from '@kit/theme/options';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { View } from 'react-native';

interface Props {
  activity: RewardsActivityEntry;
}

/**
 * Box and icon name context colors, so both have to stand inside the `ThemeProvider` that receives
 * the context.
 */
export const AvatarIcon = ({ activity, themeContext }: Props & { themeContext?: ColorOptions }) => (
  <ThemeProvider colorOptions={themeContext}>
    <Box bg="action/background/context-container" radius="radius-xs" p="padding-lg">
      <View {...replayClass(true)}>
        <Icon token={activity.categoryIcon} size="content-sm" color="action/foreground/content/context" />
      </View>
    </Box>
  </ThemeProvider>
);

export function Transaction({ activity }: Props) {
  const { navigateTo } = useZelkNavigation();
  // The first amount is the main one and the second its note. With no amounts the row gets an
  // empty string and no note.
  const [amount = '', amountNote] = amountsOf(activity);
  return (
    <Box px="padding-3xl">
      <AmountRow
        leading={<AvatarIcon activity={activity} themeContext={ownValue(ACTIVITY_CONTEXTS, activity.category)} />}
        title={activity.title}
        note={describeDay(activity)}
        amount={amount}
        amountNote={amountNote}
        onPress={() => navigateTo('RewardsActivityDetails', { transactionId: activity.uuid })}
      />
    </Box>
  );
}

export default function TransactionHistorySection() {
  return <RecentActivity Row={Transaction} />;
}
