/*
 * Shows a travel merchant as a transfer partner: notices, the transfer ratio, the member's
 * account, and the button that links it or starts a transfer. The action and the content each look
 * up the partner by catalog id, and the parts below them read the membership by the partner's
 * lpid. The status of that membership drives both the button and the account card, so a new status
 * has to be handled in both places.
 */
import {
  dismissLoyaltyEnrollmentSheet,
  openLoyaltyEnrollmentSheet,
} from '@app/teams/travel/features/transfer-partners/linking-sheets';
import { AccountOptions, type AccountSheet } from '@app/teams/travel/features/transfer-partners/parts/AccountOptions';
import { LinkingSheets } from '@app/teams/travel/features/transfer-partners/parts/LinkingSheets';
import { TransferNotices, TransferPartnerWarning } from '@app/teams/travel/features/transfer-partners/parts/notices';
import { PartnerTransferRatio } from '@app/teams/travel/features/transfer-partners/parts/PartnerTransferRatio';
import { usePartnerLinking } from '@app/teams/travel/features/transfer-partners/use-partner-linking';
import { TransferPartnersTrackingEvents } from '@core/constants/analytics-events/transfer-partner-events';
import {
  getFormattedMembershipCredentials,
  getFormattedMembershipDetails,
} from '@core/features/transfer-partners/rules';
import { transferPartnerStrings as strings } from '@core/features/transfer-partners/texts';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import {
  type AccountStatus,
  useTransferPartner,
  useTransferPartnerMembership,
} from '@core/features/transfer-partners/use-partners';
import { SegmentEventType, SegmentSection } from '@core/services/analytics/event-types';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Fragment, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

/**
 * Time between a press on the link button and the start of linking, during which the start can
 * still be canceled.
 */
const LINKING_DELAY_MS = 250;

interface Props {
  /** A transfer partner's catalog id is the id of its content record. */
  merchantCatalogId?: string;
}

/**
 * The tracking promise is deliberately not awaited, so the press goes on without waiting for it.
 */
const trackClick = (code: string, metadata: Record<string, string>) =>
  void trackEvent(SegmentEventType.CLICK, { code, section: SegmentSection.TRANSFER_PARTNERS, metadata });

/**
 * Expects a partner that is already loaded; TransferPartnerCategoryAction sees to that.
 */
function PartnerButton({ partner }: { partner: PartnerContent }) {
  const { id: recordId, lpid, partnerType, name } = partner;
  const { navigateTo } = useZelkNavigation();
  const { status, isFetching, refetch } = useTransferPartnerMembership(lpid);
  const { startLinking } = usePartnerLinking(partner);
  // A ref keeps the timer across renders without causing one. The cleanup reads it at unmount, so
  // it cancels the latest timer and linking can't start after the button is gone.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  // The enrollment sheet is dismissed before the transfer screen opens, and that screen receives
  // just the record id.
  function transfer() {
    trackClick(TransferPartnersTrackingEvents.GO_TO_POINTS_TRANSFER, { lpid, partnerType, name });
    dismissLoyaltyEnrollmentSheet();
    navigateTo('TransferPoints', { recordId });
  }

  function link() {
    // A second press restarts the wait instead of adding another: presses at 0 and 100 ms start
    // linking once, at 350 ms. Without an lpid no timer is set.
    clearTimeout(timer.current);
    if (lpid) timer.current = setTimeout(startLinking, LINKING_DELAY_MS);
    trackClick(TransferPartnersTrackingEvents.OPEN_CREDENTIAL_CATCHER, { lpId: lpid, partnerType, name, recordId });
  }

  // The Record type demands an entry for each status, so a status added to AccountStatus fails to
  // compile until it has a button. Entries with an offReason have no onPress, as the member can do
  // nothing there but wait or read why. An error offers a retry, and isFetching shows that the
  // retry is running.
  const actions: Record<AccountStatus, MainButtonProps> = {
    guest: { content: 'Sign in to transfer', onPress: askToSignIn },
    loading: { content: strings.TRANSFER_POINTS, isLoading: true },
    error: { content: 'Check your account again', isLoading: isFetching, onPress: () => void refetch() },
    unlinked: { content: strings.LINK_ACCOUNT, onPress: link },
    pending: { content: strings.PENDING, offReason: strings.ACCOUNT_PENDING },
    'name-mismatch': { content: strings.TRANSFER_POINTS, offReason: strings.NAME_MISMATCH_WARNING },
    'no-club': { content: strings.TRY_RELINK, onPress: link },
    linked: { content: strings.TRANSFER_POINTS, onPress: transfer },
  };
  // A partner that is coming soon overrides the status, even for a guest, who would otherwise be
  // asked to sign in.
  const action = partner.comingSoon
    ? { content: strings.COMING_SOON, offReason: strings.COMING_SOON }
    : actions[status];
  return (
    <>
      <Button {...action} color="context" size="large" behavior="fill" />
      <LinkingSheets partner={partner} />
    </>
  );
}

/** Links the member's account or leads to a transfer. Nothing for a travel merchant that is no transfer partner. */
export function TransferPartnerCategoryAction({ merchantCatalogId }: Props) {
  const { partner, loading } = useTransferPartner(merchantCatalogId);
  // The placeholder is for the first load; a partner already at hand stays visible during a
  // reload. A failed load draws nothing here, because TransferPartnerCategoryContent shows the
  // error with its retry.
  if (!partner) return loading ? <Skeleton height={52} borderRadius={26} /> : null;
  return partner.hideCtas ? null : <PartnerButton partner={partner} />;
}

/**
 * Labels serve as keys, so they must be unique among the details.
 */
export function PartnerLinkedDetails({
  memberDetails,
}: {
  memberDetails: { label: string; value?: string | number }[];
}) {
  // Zero is a real value, a balance for instance, and must survive the test for emptiness: of the
  // values 0, an empty text and undefined, just the 0 stays and is shown as "0".
  const rows = memberDetails.filter(({ value }) => value || value === 0);
  // With no details left, a single line still confirms that the account is linked.
  if (rows.length === 0) return <Strong.Xs color={SECONDARY_COLOR}>{strings.ACCOUNT_LINKED}</Strong.Xs>;
  return rows.map(({ label, value }, index) => (
    <Fragment key={label}>
      {index > 0 && <Divider />}
      <Box gap="between-2xs">
        <Secondary.Sm>{label}</Secondary.Sm>
        <Strong.Xs>{String(value)}</Strong.Xs>
      </Box>
    </Fragment>
  ));
}

export function PartnerAccountBlock({ partner }: { partner: PartnerContent }) {
  const { membership, status, error, refetch, isFetching } = useTransferPartnerMembership(partner.lpid);
  // Undefined means that no sheet is open. The heading's link sets "options", and AccountOptions
  // gets the setter to change it from there.
  const [sheet, setSheet] = useState<AccountSheet>();
  // Checked before loading and error, so guests and partners that are coming soon see neither a
  // placeholder nor an error for an account block they won't get.
  if (status === 'guest' || partner.comingSoon) return null;
  if (status === 'loading') return <Skeleton height={120} borderRadius={16} />;
  if (status === 'error')
    return <ErrorState title={strings.ACCOUNT_ERROR} onRetry={refetch} isRetrying={isFetching} error={error} />;

  // Credentials come before the other details. The list is built for each status that gets this
  // far, but shown just for linked and name-mismatch. The membership may be undefined, hence the
  // optional access.
  const memberDetails = [
    ...getFormattedMembershipCredentials(membership),
    ...getFormattedMembershipDetails({
      memberDetails: membership?.memberDetails,
      memberDetailKeyLabels: partner.memberDetailKeyLabels ?? undefined,
    }),
  ];
  // Five statuses are left here. An unlinked account gets the invitation, and its button goes when
  // hideCtas is set while the text stays. The other four get the heading with account options,
  // followed by a note, a warning or the details: name-mismatch shows both its warning and the
  // details.
  return (
    <>
      <Box
        gap="between-lg"
        p="padding-3xl"
        radius="radius-lg"
        borderColor="element/foreground/contour/outline-alternate"
        style={styles.card}
      >
        {status === 'unlinked' ? (
          <>
            <Secondary.Sm>{`Link your ${partner.shortName} account to transfer points, or join for free.`}</Secondary.Sm>
            {!partner.hideCtas && (
              <Button
                content={strings.ENROLL_OR_LINK}
                size="small"
                treatment="outline"
                onPress={openLoyaltyEnrollmentSheet}
              />
            )}
          </>
        ) : (
          <SectionHeading
            title={strings.LINKED_ACCOUNT}
            action={<ButtonLink content={strings.ACCOUNT_OPTIONS} onPress={() => setSheet('options')} />}
          />
        )}
        {status === 'pending' && <Secondary.Sm>{strings.ACCOUNT_PENDING}</Secondary.Sm>}
        {status === 'name-mismatch' && (
          <TransferPartnerWarning maintenanceAlert={{ type: 'negative', message: strings.NAME_MISMATCH_WARNING }} />
        )}
        {status === 'no-club' && (
          <TransferPartnerWarning maintenanceAlert={{ type: 'negative', message: strings.BA_CLUB_ACCOUNT_WARNING }} />
        )}
        {(status === 'linked' || status === 'name-mismatch') && <PartnerLinkedDetails memberDetails={memberDetails} />}
      </Box>
      <AccountOptions partner={partner} sheet={sheet} setSheet={setSheet} />
    </>
  );
}

export function TransferPartnerCategoryContent({ merchantCatalogId }: Props) {
  const { partner, loading, error, refetch } = useTransferPartner(merchantCatalogId);
  // A partner that is already loaded wins over loading and error alike, so a failed reload doesn't
  // replace the content. With no partner and no error, the merchant isn't a transfer partner and
  // nothing is drawn.
  if (!partner && loading) return <Skeleton height={92} borderRadius={16} />;
  if (!partner)
    return error ? <ErrorState title="We couldn’t load this partner" onRetry={refetch} error={error} /> : null;
  return (
    <Box gap="between-lg">
      <TransferNotices partner={partner} />
      <PartnerTransferRatio partner={partner} />
      <PartnerAccountBlock partner={partner} />
    </Box>
  );
}

/**
 * The card sets its border color through Box, but a React Native border has no width by default,
 * so the color would not show without this.
 */
const styles = StyleSheet.create({ card: { borderWidth: 1 } });
