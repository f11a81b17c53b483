import { MemberDayGlow } from '@app/shared/loyalty/MemberDayGlow';
import { VelloraThumbnailStack } from '@app/shared/offers/HighlightedThumbnail';
import { useAuth } from '@core/features/auth/selectors';
import { trackVelloraTab } from '@core/features/member-day/events';
import type { VelloraPeriod } from '@core/features/member-day/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { Display } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { VelloraCountdownCard } from '../parts';
import { useGetVelloraReminderQuery, useSetVelloraReminderMutation } from '../requests';
import { getCollaborationTitle } from '../rules';

const describeFailure = (error: unknown) => getErrorMessage(error, 'We couldn’t save your reminder. Please try again.');

/** Asks for a text when the member day starts. */
function NotifyMe() {
  const { navigateTo } = useZelkNavigation();
  const { isAuthenticated } = useAuth();
  // One reminder is for one member day, which may have passed while the app was away.
  const reminder = useGetVelloraReminderQuery(undefined, { skip: !isAuthenticated, refetchOnFocus: true });
  const isWaiting = useBriefWait(reminder.isLoading);
  const [setReminder, { isLoading, error }] = useSetVelloraReminderMutation();
  const isOn = reminder.data?.isOn ?? false;

  async function press() {
    if (!isAuthenticated) return navigateTo('LoginPrompt', { successParams: { screenName: 'VelloraTab' } });
    if (!isOn) trackVelloraTab('CLICKED_NOTIFY_ME');
    const answer = await setReminder({ isOn: !isOn });
    if (answer.error) showToast({ title: describeFailure(answer.error), type: 'negative' });
  }

  return (
    <Box gap="between-xs">
      {error && <ErrorText>{describeFailure(error)}</ErrorText>}
      <Button
        content={isOn ? 'We’ll text you' : 'Notify me'}
        leftIcon={isOn ? 'check-bold' : 'bell-regular'}
        color={isOn ? 'secondary' : 'primary'}
        size="large"
        behavior="fill"
        isLoading={isLoading || isWaiting}
        aria-pressed={isOn}
        onPress={() => void press()}
      />
    </Box>
  );
}

interface Props {
  period?: VelloraPeriod;
  isVellora: boolean;
}

/** The event's poster: what it is, and how long until it starts or ends. */
export function HubHero({ period, isVellora }: Props) {
  const { velloraPeriodStart: startDate, velloraPeriodEnd: endDate } = period ?? {};
  return (
    <ThemeProvider colorOptions={{ context: 'vellora', mode: 'dark' }}>
      <Box radius="radius-3xl" overflow="hidden" style={styles.poster}>
        <MemberDayGlow />
        <View style={styles.head}>
          <VelloraThumbnailStack />
          {isVellora && <Badge content="Happening now" color="context" shape="rounded" hasTint={false} />}
        </View>
        <Box gap="between-xs">
          <Display.Sm maxFontSizeMultiplier={1.5}>{getCollaborationTitle({ endDate })}</Display.Sm>
          <Secondary.Md>Member-exclusive benefits to make the 1st of the month more rewarding</Secondary.Md>
        </Box>
        {startDate && endDate && (
          <VelloraCountdownCard
            startDate={startDate}
            endDate={endDate}
            label={isVellora ? 'Ends in' : 'Next Vellora® drops in'}
          />
        )}
        {!isVellora && <NotifyMe />}
      </Box>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  poster: { gap: 20, padding: 20 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', justifyContent: 'space-between', gap: 12 },
});
