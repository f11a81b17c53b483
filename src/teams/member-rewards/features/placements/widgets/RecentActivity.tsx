import { useGetActivityFeedInfiniteQuery } from '@app/shared/activity/requests';
import { amountsOf, describeDay, SOURCES } from '@app/shared/activity/rules';
import { pressStyles } from '@app/shared/offers/card-content';
import type { RewardsActivityEntry } from '@core/features/loyalty/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ownValue } from '@core/services/utilities/own-value';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { SplitRow } from '@kit/layout/SplitRow';
import { QueryView } from '@kit/screen/QueryView';
import { Rows } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import type { ColorOptions } from '@kit/theme/options';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { IconSizeToken } from '@kit/tokens/sizes';
import { type ComponentType, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderActionType, WidgetContainer, WidgetSectionHeading } from './widget-frame';

/** Every other category keeps the surrounding theme. */
export const ACTIVITY_CONTEXTS: Partial<Record<string, ColorOptions>> = {
  DINING: { context: 'dining' },
  ZELK_MC: { context: 'neutral' },
};

interface ThemedIconProps {
  themeContext?: ColorOptions;
  activity: RewardsActivityEntry;
  iconSize: IconSizeToken;
  colorToken: ColorToken;
}

export const ThemedIcon = ({ themeContext, activity, iconSize, colorToken }: ThemedIconProps) => (
  <ThemeProvider colorOptions={themeContext}>
    <Icon token={activity.categoryIcon} size={iconSize} color={colorToken} />
  </ThemeProvider>
);

/** What the icon takes of the row, with the space beside it. */
const ICON_EDGE = 34;

export const RecentActivityCard = memo(function RecentActivityCard({ activity }: { activity: RewardsActivityEntry }) {
  const { navigateTo } = useZelkNavigation();
  const [amount, amountNote] = amountsOf(activity);
  return (
    <PressTarget
      onPress={() => navigateTo('RewardsActivityDetails', { transactionId: activity.uuid })}
      pressedStyle={pressStyles.pressed}
      style={styles.card}
    >
      <SplitRow
        edges={ICON_EDGE}
        end={
          <View style={styles.amount}>
            <Strong.Xxs tabular>{amount}</Strong.Xxs>
            <Secondary.Xs tabular>{amountNote}</Secondary.Xs>
          </View>
        }
      >
        <View style={styles.leading}>
          <ThemedIcon
            themeContext={ownValue(ACTIVITY_CONTEXTS, activity.category)}
            activity={activity}
            iconSize="content-md"
            colorToken="element/foreground/content/on-surface-context"
          />
          <View style={styles.texts}>
            <Strong.Xxs>{activity.title}</Strong.Xxs>
            <Secondary.Xs>{describeDay(activity)}</Secondary.Xs>
          </View>
        </View>
      </SplitRow>
    </PressTarget>
  );
});

export function RecentActivity({
  Row = RecentActivityCard,
}: {
  Row?: ComponentType<{ activity: RewardsActivityEntry }>;
}) {
  const { navigateTo } = useZelkNavigation();
  const query = useGetActivityFeedInfiniteQuery(
    { activitySource: SOURCES.REWARDS_ACTIVITY, limit: 3 },
    { refetchOnFocus: true },
  );
  return (
    <Box gap="between-sm" testID="recent-activity">
      <WidgetSectionHeading
        title="Recent activity"
        headerActionType={HeaderActionType.VIEW_ACTIVITY}
        onHeaderActionPress={() => navigateTo('RecentActivity')}
      />
      <QueryView
        query={{ ...query, currentData: query.currentData?.pages[0]?.entries }}
        errorTitle="We couldn’t load your activity"
        empty={
          <EmptyState icon="coins-regular" title="No activity yet" text="The points you earn will show up here." />
        }
      >
        {(entries) => (
          <WidgetContainer>
            <Rows>
              {entries.map((entry) => (
                <Row key={entry.uuid} activity={entry} />
              ))}
            </Rows>
          </WidgetContainer>
        )}
      </QueryView>
    </Box>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: 16, paddingVertical: 20 },
  leading: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, marginLeft: 10 },
  amount: { alignItems: 'flex-end' },
});
