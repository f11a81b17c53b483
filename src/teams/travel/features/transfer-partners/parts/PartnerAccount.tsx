import {
  getFormattedMembershipCredentials,
  getFormattedMembershipDetails,
} from '@core/features/transfer-partners/rules';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { LoadingRowGroup } from '@kit/screen/loading';
import { RowGroup, ValueLine } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { TransferPartnerWarning } from './notices';

/** The member's account at a partner, or why there is none to show. Nothing while it isn't linked. */
export function PartnerAccount({ partner }: { partner: PartnerContent }) {
  const { membership, status, error, refetch, isFetching } = useTransferPartnerMembership(partner.lpid);
  if (status === 'guest' || status === 'unlinked') return null;
  if (status === 'loading') return <LoadingRowGroup count={1} />;
  if (status === 'error') {
    return (
      <ErrorState
        title={transferPartnerStrings.ACCOUNT_ERROR}
        onRetry={refetch}
        isRetrying={isFetching}
        error={error}
      />
    );
  }
  if (status === 'pending') {
    return (
      <TransferPartnerWarning maintenanceAlert={{ type: 'neutral', message: transferPartnerStrings.ACCOUNT_PENDING }} />
    );
  }

  const rows = [
    ...getFormattedMembershipCredentials(membership),
    ...getFormattedMembershipDetails({
      memberDetails: membership?.memberDetails,
      memberDetailKeyLabels: partner.memberDetailKeyLabels ?? undefined,
    }),
  ];
  return (
    <>
      {status === 'name-mismatch' && (
        <TransferPartnerWarning
          maintenanceAlert={{ type: 'negative', message: transferPartnerStrings.NAME_MISMATCH_WARNING }}
        />
      )}
      {status === 'no-club' && (
        <TransferPartnerWarning
          maintenanceAlert={{ type: 'negative', message: transferPartnerStrings.BA_CLUB_ACCOUNT_WARNING }}
        />
      )}
      <RowGroup title={transferPartnerStrings.LINKED_ACCOUNT}>
        <Box py="padding-xl">
          {rows.map((row) => (
            <ValueLine key={row.label} {...row} />
          ))}
          {rows.length === 0 && <Secondary.Sm>{transferPartnerStrings.LINKED_NO_DETAILS}</Secondary.Sm>}
        </Box>
      </RowGroup>
    </>
  );
}
