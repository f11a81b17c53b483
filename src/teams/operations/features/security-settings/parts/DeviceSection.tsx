import { useTask } from '@app/shared/tasks/use-task';
import { formatSessionTime } from '@app/teams/platform/features/device-sessions/rules';
import type { DeviceSession } from '@app/teams/platform/features/device-sessions/types';
import type { useSessionManagement } from '@app/teams/platform/features/device-sessions/use-session-management';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { showAlert } from '@platform/alert';

interface RowProps {
  session: DeviceSession;
  onLogOut: () => Promise<void>;
}

function DeviceRow({ session: { deviceName, isCurrent, isMobile, lastAccess }, onLogOut }: RowProps) {
  const lastActive = useClock(() => formatSessionTime(lastAccess));
  const ending = useTask('Failed to log out device');

  const confirm = () =>
    showAlert('Log out device', `Log out of "${deviceName}"?`, [
      { text: 'Cancel', isCancel: true },
      { text: 'Log out', isDestructive: true, onPress: () => void ending.run(onLogOut) },
    ]);

  return (
    <ItemRow
      icon={isMobile ? 'device-mobile-regular' : 'laptop-regular'}
      title={deviceName}
      note={isCurrent ? 'This device' : lastActive}
      trailing={
        <Button
          content="Log out"
          color="secondary"
          size="small"
          accessibilityLabel={`Log out ${deviceName}`}
          accessibilityHint={isCurrent ? 'This device' : lastActive}
          isLoading={ending.isRunning}
          onPress={confirm}
        />
      }
    />
  );
}

/** Where the member is signed in. */
export function DeviceSection({ management }: { management: ReturnType<typeof useSessionManagement> }) {
  const { navigateTo } = useZelkNavigation();
  const { sessions, isLoading, error, refresh, logOut, logOutCurrent, logOutAllOthers } = management;

  const endingOthers = useTask('Failed to log out devices');

  const tell = (isDone: boolean, done: string, failed: string) =>
    showToast({ title: isDone ? done : failed, type: isDone ? 'positive' : 'negative', animationType: 'TOP' });

  async function end({ sessionId, isCurrent }: DeviceSession) {
    const goHome = () => navigateTo('CatalogHome');
    const isOut = await (isCurrent ? logOutCurrent(sessionId, goHome) : logOut(sessionId));
    tell(isOut, 'Device logged out', 'Failed to log out device');
  }

  async function endAllOthers() {
    tell(await logOutAllOthers(), 'All other devices logged out', 'Failed to log out devices');
  }

  const confirmEndAllOthers = () =>
    showAlert('Log out all other devices', 'This will end all sessions except your current one.', [
      { text: 'Cancel', isCancel: true },
      { text: 'Log out all', isDestructive: true, onPress: () => void endingOthers.run(endAllOthers) },
    ]);

  const hasOthers = sessions.some(({ isCurrent }) => !isCurrent);
  const isUnknown = !isLoading && sessions.length === 0;
  return (
    <Box gap="between-md" testID="devices">
      <Box gap="between-2xs">
        <SectionHeading title="Devices" />
        <Secondary.Sm>You’re signed in on these devices. Log out of any you don’t recognize or use.</Secondary.Sm>
      </Box>
      {sessions.length > 0 && (
        <RowGroup>
          {sessions.map((session) => (
            <DeviceRow key={session.sessionId} session={session} onLogOut={() => end(session)} />
          ))}
        </RowGroup>
      )}
      {isLoading && sessions.length === 0 && <LoadingRowGroup />}
      {isUnknown && <ErrorState title="We couldn’t load your devices" onRetry={() => void refresh()} error={error} />}
      {hasOthers && (
        <Button
          content="Log out all other devices"
          color="destructive"
          treatment="ghost"
          behavior="fill"
          isLoading={endingOthers.isRunning}
          onPress={confirmEndAllOthers}
        />
      )}
    </Box>
  );
}
