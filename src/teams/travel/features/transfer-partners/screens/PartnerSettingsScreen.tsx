/*
 * Lets a member see a transfer partner's account and switch automatic transfers on or off for it.
 * PartnerLoader turns the route's record id into a partner, and the membership status then decides
 * between the switch and an invitation to link. The switch is drawn from the details query, so a
 * change becomes visible through the service's answer and not through local state. Turning on goes
 * through a confirmation prompt first, while turning off is sent at once. Both end in the same
 * function, which checks the service again before it reports a failure.
 */
import { PromptSheet } from '@app/shared/sheets/PromptSheet';
import {
  useDisableDirectEarnMutation,
  useEnableDirectEarnMutation,
  useGetDirectEarnDetailsQuery,
} from '@core/features/transfer-partners/requests';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { getErrorMessage, isRefusal } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { EmptyState } from '@kit/screen/states';
import { useState } from 'react';
import { openLoyaltyEnrollmentSheet } from '../linking-sheets';
import { LinkingSheets } from '../parts/LinkingSheets';
import { PartnerAccount } from '../parts/PartnerAccount';
import { PartnerLoader } from '../parts/PartnerLoader';

const NOT_CHANGED = 'We couldn’t change automatic transfers. Please try again.';
const UNCONFIRMED = 'Automatic transfers may have changed. Check them here once you’re back online.';

interface AutoTransferProps {
  partner: PartnerContent;
  /** An account that doesn't fit anymore, as after a change of name, can still have them turned off. */
  canTurnOn: boolean;
}

/** The switch shows what the service reports, never a local guess. */
export function AutoTransferDetails({ partner, canTurnOn }: AutoTransferProps) {
  const { lpid: lpId, shortName } = partner;
  // One query feeds the view, the switch and the check after a failed change. Its isFetching also
  // locks the switch, so a new change can't start on a list that is being read again.
  const details = useGetDirectEarnDetailsQuery();
  const [enable, { isLoading: isEnabling }] = useEnableDirectEarnMutation();
  const [disable, { isLoading: isDisabling }] = useDisableDirectEarnMutation();
  const { handleError } = useErrorHandler();
  // Switching on only sets this flag; the request leaves when the prompt's action is pressed. The
  // switch stays off behind the prompt, because its position comes from enabledLpIds.
  const [isConfirming, setConfirming] = useState(false);
  const close = () => setConfirming(false);

  async function change(isOn: boolean) {
    // The mutation resolves with an error field instead of throwing, so a failure is handled below
    // without a try block.
    const { error } = await (isOn ? enable : disable)({ lpId });
    // A request whose response was lost may have changed it all the same.
    const now = error && (await details.refetch());
    // Closing comes after the second read, so on a failure the prompt stays up until it is known
    // what to say. For switching off, the prompt was not open and this changes nothing.
    close();
    // A failed request still counts as done if the service now reports the wanted state. With isOn
    // true and lpId '1', a fresh list of ['1'] ends here without a message, while [] goes on to
    // the error.
    if (!error || now?.data?.enabledLpIds.includes(lpId) === isOn) return;
    // The outcome is unknown only if the second read failed too and the first error was no
    // refusal. A refusal is a clear answer, so it gets its own message or NOT_CHANGED.
    const isUnknown = now?.isError && !isRefusal(error);
    handleError({
      error,
      errorMessage: isUnknown ? UNCONFIRMED : getErrorMessage(error, NOT_CHANGED),
      trackingCode: 'direct-earn-error',
      trackingScreen: 'partner-settings',
      additionalMetadata: { lpId },
    });
  }

  return (
    <QueryView
      query={details}
      errorTitle="We couldn’t load automatic transfers"
      loading={<LoadingRowGroup count={1} />}
    >
      {({ enabledLpIds }) => (
        <>
          <RowGroup>
            <SwitchRow
              icon="arrows-clockwise-regular"
              title="Automatic transfers"
              note={`Send the points you earn to ${shortName}`}
              isOn={enabledLpIds.includes(lpId)}
              isDisabled={
                isEnabling || isDisabling || details.isFetching || !(canTurnOn || enabledLpIds.includes(lpId))
              }
              onChange={(isOn) => (isOn ? setConfirming(true) : void change(false))}
            />
          </RowGroup>
          <PromptSheet
            show={isConfirming}
            close={close}
            title="Turn on automatic transfers?"
            text={`The points you earn from now on will go to ${partner.name}${enabledLpIds.some((id) => id !== lpId) ? ' instead of your current partner' : ''}, as soon as there are enough for a transfer. Transfers are final, but you can turn this off anytime.`}
            action={{ content: 'Turn on', isLoading: isEnabling, onPress: () => change(true) }}
            secondaryAction={{ content: 'Not now', onPress: close }}
          />
        </>
      )}
    </QueryView>
  );
}

function PartnerSettings({ partner }: { partner: PartnerContent }) {
  // Three statuses show the switch, but only 'linked' may turn it on. With 'name-mismatch' and the
  // partner in enabledLpIds, the member can switch off, and then the switch is disabled. A status
  // outside the four named here shows neither the switch nor the invitation.
  const { status } = useTransferPartnerMembership(partner.lpid);
  return (
    <Page title={`${partner.shortName} settings`}>
      <PartnerAccount partner={partner} />
      {['linked', 'name-mismatch', 'no-club'].includes(status) && (
        <AutoTransferDetails partner={partner} canTurnOn={status === 'linked'} />
      )}
      {status === 'unlinked' && (
        <EmptyState
          icon="airplane-tilt-regular"
          title="No linked account"
          text={`Link ${partner.shortName} to set up automatic transfers.`}
          action={{ label: transferPartnerStrings.LINK_ACCOUNT, onPress: openLoyaltyEnrollmentSheet }}
        />
      )}
      <LinkingSheets partner={partner} />
    </Page>
  );
}

export default function PartnerSettingsScreen({ route }: ScreenProps<'PartnerSettings'>) {
  return (
    <PartnerLoader recordId={route.params.recordId}>{(partner) => <PartnerSettings partner={partner} />}</PartnerLoader>
  );
}
