import { openLink } from '@core/services/links/open-link';
import { useClock } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { SplitRow } from '@kit/layout/SplitRow';
import { LoadingState } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { ClickEventName, rakutenLog } from '../events';
import {
  getAccountStatusContent,
  getLinkAccountSheetFromStatus,
  getNextPayoutDate,
  isLinkingCompleteStatus,
  isLinkingInProgressStatus,
} from '../rules';
import { useRakutenSheets } from '../sheets/RakutenSheetsProvider';
import { useRakutenContext } from '../use-rakuten';

const AccountStatusLoader = () => (
  <LoadingState label="Loading your Rakuten account">
    <View style={styles.loader}>
      <Skeleton height={40} borderRadius={8} />
    </View>
  </LoadingState>
);

/** Leads on to the sheet of the next step. */
function AccountLinkingIncomplete({ status }: { status: string }) {
  const { openModal } = useRakutenSheets();
  const content = getAccountStatusContent(status);
  const variant = getLinkAccountSheetFromStatus(status);
  if (!content || !variant) return null;
  function open() {
    if (!variant) return;
    rakutenLog('RakutenHero').click(ClickEventName.LinkAccountCtaButtonPressed, { variant });
    openModal(variant);
  }
  return (
    <Box gap="between-md">
      {content.title && (
        <View style={styles.row}>
          <Icon token="link-simple-regular" size="content-sm" />
          <Body.Sm style={styles.fill}>{content.title}</Body.Sm>
        </View>
      )}
      <Button content={content.actionText} size="large" behavior="fill" onPress={open} />
    </Box>
  );
}

function AccountLinkingComplete({ email }: { email?: string }) {
  const { shopOnRakuten } = useRakutenContext().rakutenLinks;
  const nextPayout = useClock(() => getNextPayoutDate());
  return (
    <Box gap="between-md">
      <Badge
        mask
        content={email ? `Connected to ${email}` : 'Connected'}
        color="success"
        size="small"
        style={styles.connectedTo}
      />
      <SplitRow
        style={styles.complete}
        end={
          <Button
            content="See offers"
            color="secondary"
            size="medium"
            rightIcon="arrow-up-right-regular"
            onPress={() => void openLink(shopOnRakuten)}
          />
        }
      >
        <Secondary.Xs>Next payout</Secondary.Xs>
        <Strong.Xs tabular>{nextPayout}</Strong.Xs>
      </SplitRow>
    </Box>
  );
}

/** Whether shopping earns points, and what is missing. */
export function AccountStatus({ onRetry }: { onRetry: () => unknown }) {
  const { data, isError, error, isFetching } = useRakutenContext().account;
  const fail = (title: string) => <ErrorState title={title} onRetry={onRetry} isRetrying={isFetching} error={error} />;
  if (!data) return isError ? fail('We couldn’t reach Rakuten') : <AccountStatusLoader />;
  const { accountLinkStatus, email } = data;
  if (isLinkingInProgressStatus(accountLinkStatus)) return <AccountStatusLoader />;
  if (isLinkingCompleteStatus(accountLinkStatus)) return <AccountLinkingComplete email={email} />;
  // With a status that the service has added, nobody knows what the member should do next.
  if (!getAccountStatusContent(accountLinkStatus)) return fail('We couldn’t check your account');
  return <AccountLinkingIncomplete status={accountLinkStatus} />;
}

const styles = StyleSheet.create({
  loader: { paddingTop: 32 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
  complete: { alignItems: 'flex-end' },
  connectedTo: { alignSelf: 'flex-start' },
});
