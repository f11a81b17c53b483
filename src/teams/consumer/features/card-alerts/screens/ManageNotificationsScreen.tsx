import { NoCard } from '@app/teams/consumer/features/card-setup/parts/SetupPage';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, Rows } from '@kit/screen/rows';
import { useGetNotificationPreferencesQuery } from '../requests';
import { describeChannels } from '../rules';
import { usePushPermission } from '../use-push-permission';

function Alerts({ cardId }: { cardId: string }) {
  const { navigateTo } = useZelkNavigation();
  const query = useGetNotificationPreferencesQuery({ cardId });
  return (
    <QueryView query={query} errorTitle="We couldn’t load your notifications">
      {(preferences) => (
        <Rows>
          {preferences.map((preference) => (
            <LinkRow
              key={preference.notificationId}
              title={preference.title}
              note={describeChannels(preference)}
              onPress={() =>
                navigateTo('NotificationSettingsScreen', { cardId, notificationId: preference.notificationId })
              }
            />
          ))}
        </Rows>
      )}
    </QueryView>
  );
}

export default function ManageNotificationsScreen({ route }: ScreenProps<'ManageNotificationsScreen'>) {
  const { zelkCards, loadingWallet, walletError, isIncomplete, refetchZelkWallet } = useWallet();
  const push = usePushPermission();
  const cardId = route.params?.cardId ?? zelkCards[0]?.uuid;
  if (!cardId) {
    const step = {
      isLoadingCard: loadingWallet,
      mayHaveCard: isIncomplete,
      walletError,
      reloadWallet: refetchZelkWallet,
    };
    return <NoCard step={step} />;
  }
  return (
    <Page
      heading="Notifications"
      description={push.isBlocked ? 'Push notifications are turned off in your phone’s settings.' : undefined}
      leave="close"
      testID="card-alerts"
    >
      <Alerts cardId={cardId} />
    </Page>
  );
}
