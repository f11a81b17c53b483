import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { HomeTheme } from '@app/teams/residential-properties/HomeTheme';
import { mapUserChoiceAwardOptionsAndReturnTitle } from '@core/features/awards/amounts';
import { describeBundle, hasUnit } from '@core/features/awards/bundles';
import { iconMapCore, pastOfferIconMap, pastOfferTitleMap } from '@core/features/awards/campaign-texts';
import { useGetEscrowAccountsQuery, useGetEscrowAwardOptionsQuery } from '@core/features/awards/requests';
import {
  type AwardClaim,
  type AwardOption,
  AwardUnit,
  type CampaignType,
  type EscrowAccount,
} from '@core/features/awards/types';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { formatDate } from '@core/services/time/date-pattern';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useState } from 'react';
import {
  ClaimEscrowRewardsProvider,
  useClaimEscrowRewards,
  useClaimLookUp,
  useRefreshEscrowOnFocus,
} from '../claim-flow';
import { BundleClaimFlowSheet, BundleClaimSuccess } from '../parts/claim-sheets';

const titleOf = (type: CampaignType) => (type === 'UNSUPPORTED_CAMPAIGN' ? 'Resident award' : pastOfferTitleMap[type]);

export default function ResidentAwards() {
  return (
    <HomeTheme>
      <ClaimEscrowRewardsProvider>
        <Awards />
      </ClaimEscrowRewardsProvider>
    </HomeTheme>
  );
}

function Awards() {
  const { navigateTo } = useZelkNavigation();
  const { selectedSegmentId, setSelectedSegmentId, onRewardClick, clearState } = useClaimEscrowRewards();
  const escrow = useGetEscrowAccountsQuery();
  const options = useGetEscrowAwardOptionsQuery();
  const submission = useClaimLookUp();
  const { isSubmitting } = useSubmissionStatus(submission.name);
  const { ref: claimRef, open: openClaim, close: closeClaim } = useZelkSheet();
  const { ref: successRef, open: openSuccess } = useZelkSheet();
  // A copy, because a claimed option leaves the list while its sheet is still open.
  const [option, setOption] = useState<AwardOption>();
  const [claim, setClaim] = useState<AwardClaim>();
  useRefreshEscrowOnFocus();

  const query = {
    currentData: escrow.currentData &&
      options.currentData && {
        ...escrow.currentData,
        accounts: escrow.currentData.accounts.filter(({ availablePoints }) => availablePoints > 0),
        options: options.currentData,
      },
    isError: escrow.isError || options.isError,
    refetch: () => Promise.all([escrow.refetch(), options.refetch()]),
  };
  const isPast = selectedSegmentId === 'PAST';
  const claimedItems = claim?.bundle.items ?? [];

  function pickOption(picked: AwardOption) {
    onRewardClick({ type: 'AWARD_OPTIONS', id: picked.id });
    setOption(picked);
    openClaim();
  }

  function pickAccount({ id }: EscrowAccount) {
    onRewardClick({ type: 'ACCOUNTS', id });
    navigateTo('PointDeposit');
  }

  function showClaimed(made: AwardClaim) {
    setClaim(made);
    closeClaim();
    openSuccess();
  }

  return (
    <Page title="Awards" onRefresh={query.refetch}>
      {!isSubmitting && (
        <OpenAttemptNotice
          submission={submission}
          noun="deposit"
          advice="Check your claimed awards before you try again."
        />
      )}
      <ButtonSegmented
        choices={2}
        size="small"
        accessibilityLabel="Awards"
        segmentContent={['Available', 'Claimed']}
        position={isPast ? 1 : 0}
        onPositionChange={(position) => setSelectedSegmentId(position ? 'PAST' : 'AVAILABLE')}
      />
      <QueryView
        query={query}
        errorTitle="We couldn’t load your awards"
        isEmpty={(data) => (isPast ? data.awardHistory.length : data.accounts.length + data.options.length) === 0}
        empty={
          <EmptyState
            icon="gift-box-regular"
            title={isPast ? 'No claimed awards yet' : 'Nothing to claim right now'}
            text="Awards from your property will show up here."
          />
        }
      >
        {(data) =>
          isPast ? (
            <RowGroup>
              {data.awardHistory.map(({ id, campaignType, bundle, claimedAt }) => (
                <ItemRow
                  key={id}
                  icon={pastOfferIconMap[campaignType]}
                  title={titleOf(campaignType)}
                  note={`${describeBundle(bundle)} · ${formatDate(new Date(claimedAt), 'MMM D, YYYY')}`}
                />
              ))}
            </RowGroup>
          ) : (
            <RowGroup>
              {data.options.map((each) => (
                <LinkRow
                  key={each.id}
                  icon={iconMapCore[each.campaignType]}
                  title={titleOf(each.campaignType)}
                  onPress={() => pickOption(each)}
                  note={
                    mapUserChoiceAwardOptionsAndReturnTitle(data.userChoices.find(({ id }) => id === each.id)) ||
                    each.bundles.map(describeBundle).join(' or ')
                  }
                />
              ))}
              {data.accounts.map((account) => (
                <LinkRow
                  key={account.id}
                  icon="zelk-points-regular"
                  title={`${formatNumber(account.availablePoints)} points for your household`}
                  note="Deposit them or share with roommates"
                  onPress={() => pickAccount(account)}
                />
              ))}
            </RowGroup>
          )
        }
      </QueryView>
      <BundleClaimFlowSheet
        innerRef={claimRef}
        awardOptionSelected={option}
        onSuccess={showClaimed}
        onClose={() => {
          setOption(undefined);
          clearState();
        }}
      />
      <BundleClaimSuccess
        innerRef={successRef}
        claimId={claim?.id ?? ''}
        bundleItems={claimedItems}
        isFeatured={hasUnit(claimedItems, AwardUnit.fixedPointAmount)}
        onSuccess={clearState}
      />
    </Page>
  );
}
