/*
 * Shows a resident the awards open to claim and those already claimed, and opens the sheets in
 * which they claim. The accounts and the award options come from two requests, which are folded
 * into one query object that feeds the count, the empty state and the list of the selected
 * segment. Pressing a row records the choice in the claim flow held by the provider, keeps a copy
 * in local state and then opens the matching sheet. A claimed bundle replaces its claim sheet with
 * a success sheet, and closing a claiming sheet clears both the choice and the flow.
 */
import { HomeTheme } from '@app/shared/home/HomeTheme';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { mapUserChoiceAwardOptionsAndReturnTitle } from '@core/features/awards/amounts';
import { describeBundle, hasUnit } from '@core/features/awards/bundles';
import { iconMapCore, pastOfferIconMap, pastOfferTitleMap } from '@core/features/awards/campaign-texts';
import { useGetEscrowAccountsQuery, useGetEscrowAwardOptionsQuery } from '@core/features/awards/requests';
import { type AwardOption, AwardUnit, type CampaignType, type EscrowAccount } from '@core/features/awards/types';
import { formatNumber } from '@core/services/format/shared-formatters';
import { formatDate } from '@core/services/time/date-pattern';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Divider } from '@kit/layout/Divider';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { useDepositLookUp } from '../../point-deposit/hooks';
import { extractPointAccounts } from '../../point-deposit/rules';
import {
  ClaimEscrowRewardsProvider,
  ClaimRewardsSteps,
  useClaimEscrowRewards,
  useClaimLookUp,
  useRefreshEscrowOnFocus,
} from '../claim-flow';
import { AvailableReward } from '../parts/AvailableReward';
import { ClaimAccountRewardsWrapper } from '../parts/account-claim';
import { BundleClaimFlowSheet, BundleClaimSuccess, type ClaimedBundle } from '../parts/claim-sheets';

const NOTICE = { noun: 'deposit', advice: 'Check your claimed awards before you try again.' };

/**
 * UNSUPPORTED_CAMPAIGN is answered before the map is consulted, so a campaign without a title of
 * its own still gets a readable row.
 */
const titleOf = (type: CampaignType) => (type === 'UNSUPPORTED_CAMPAIGN' ? 'Resident award' : pastOfferTitleMap[type]);

/**
 * The provider has to sit above Awards, because Awards itself reads the claim flow and so can't be
 * the component that provides it. The sheets rendered inside Awards then share the same steps and
 * selection.
 */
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
  const { selectedSegmentId, setSelectedSegmentId, onRewardClick, clearState, ...flow } = useClaimEscrowRewards();
  // The step is looked up by index, so this is true only when the list of steps contains
  // MULTIPLE_ACCOUNTS and the flow stands on it. With steps of [ROOMMATE_SPLIT, MULTIPLE_ACCOUNTS]
  // that means a currentStep of 1.
  const isChoosingAccounts = flow.steps[flow.currentStep] === ClaimRewardsSteps.MULTIPLE_ACCOUNTS;
  const escrow = useGetEscrowAccountsQuery();
  const options = useGetEscrowAwardOptionsQuery();
  const submission = useClaimLookUp();
  const deposit = useDepositLookUp();
  const { ref: accountRef, open: openAccount, close: closeAccount } = useZelkSheet();
  const { ref: claimRef, open: openClaim, close: closeClaim } = useZelkSheet();
  const { ref: successRef, open: openSuccess } = useZelkSheet();
  // Copies, because a claimed award leaves the list while its sheet is still open.
  const [option, setOption] = useState<AwardOption>();
  const [account, setAccount] = useState<EscrowAccount>();
  const [claim, setClaim] = useState<ClaimedBundle>();
  useRefreshEscrowOnFocus();

  const isPast = selectedSegmentId === 'PAST';
  const { accounts, awardHistory, userChoices = [] } = escrow.currentData ?? {};
  // An answer may arrive without the list that the selected segment needs. With accounts present
  // and awardHistory absent, Claimed reports an error while Available still works. An empty list
  // is truthy, so it counts as readable and leads to the empty state instead.
  const isUnreadable = escrow.currentData !== undefined && !(isPast ? awardHistory : accounts);
  // Award options appear only under Available, so a slow or failed options request doesn't hold
  // back the Claimed segment.
  const isLoading = escrow.isLoading || (options.isLoading && !isPast);
  const query = {
    // What one request or list couldn't bring costs only itself.
    currentData: isLoading
      ? undefined
      : {
          awardHistory: awardHistory ?? [],
          userChoices,
          accounts: extractPointAccounts(accounts ?? []),
          options: options.currentData ?? [],
        },
    isError: escrow.isError || isUnreadable || (options.isError && !isPast),
    error: escrow.error ?? options.error,
    // Both requests are repeated whichever segment is selected, so a pull to refresh on Claimed
    // also renews what Available will show.
    refetch: () => Promise.all([escrow.refetch(), options.refetch()]),
  };
  const { currentData: data } = query;
  // Undefined while loading, which keeps "not known yet" apart from zero. Under Available it adds
  // both kinds of row: 2 accounts and 3 options give 5.
  const count = data && (isPast ? data.awardHistory.length : data.accounts.length + data.options.length);
  const claimedItems = claim?.items ?? [];
  // Counts distinct names, not options: three options from one property give 1 and leave the name
  // out of the notes, while a second property gives 2 and adds it. Without data the set is empty
  // and the result is false.
  const hasSeveralProperties = new Set(query.currentData?.options.map(({ propertyName }) => propertyName)).size > 1;

  // The flow gets only the type and id, while the whole option goes into local state for the sheet
  // to render. Both are set before the sheet opens.
  function pickOption(picked: AwardOption) {
    onRewardClick({ type: 'AWARD_OPTIONS', id: picked.id });
    setOption(picked);
    openClaim();
  }

  function pickAccount(picked: EscrowAccount) {
    onRewardClick({ type: 'ACCOUNTS', id: picked.id });
    setAccount(picked);
    openAccount();
  }

  // Shared by both claiming sheets as their close handler, so the next press on a row starts from
  // a clean flow. It leaves the claimed bundle alone, because the success sheet still needs it
  // after the claim sheet has closed.
  function reset() {
    setOption(undefined);
    setAccount(undefined);
    clearState();
  }

  // The bundle is stored before the claim sheet closes, as that close clears the option it was
  // made from. The success sheet reads only this stored bundle.
  function showClaimed(made: ClaimedBundle) {
    setClaim(made);
    closeClaim();
    openSuccess();
  }

  // The deposit sheet offers a way back only on the account choice, where going from step 1 to
  // step 0 returns to the split. Its content is rendered only while an account is picked, so
  // clearing the account on close unmounts it and the next opening starts with fresh local state.
  return (
    <Page title="Awards" onRefresh={query.refetch}>
      <OpenAttemptNotice submission={submission} {...NOTICE} />
      <OpenAttemptNotice submission={deposit} {...NOTICE} />
      <ButtonSegmented
        choices={2}
        size="small"
        accessibilityLabel="Awards"
        segmentContent={['Available', 'Claimed']}
        position={isPast ? 1 : 0}
        onPositionChange={(position) => setSelectedSegmentId(position ? 'PAST' : 'AVAILABLE')}
      />
      <SearchCount search={selectedSegmentId} count={query.isError ? undefined : count} />
      <QueryView
        query={query}
        errorTitle="We couldn’t load your awards"
        isEmpty={() => count === 0}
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
                  note={[describeBundle(bundle), claimedAt && formatDate(new Date(claimedAt), 'MMM D, YYYY')]
                    .filter(Boolean)
                    .join(' · ')}
                />
              ))}
            </RowGroup>
          ) : (
            <Box gap="between-md">
              {data.options.map((each) => (
                <AvailableReward
                  key={each.id}
                  icon={iconMapCore[each.campaignType]}
                  title={titleOf(each.campaignType)}
                  onPress={() => pickOption(each)}
                  note={[
                    // Two properties may award the same.
                    hasSeveralProperties && each.propertyName,
                    mapUserChoiceAwardOptionsAndReturnTitle(data.userChoices.find(({ id }) => id === each.id)) ||
                      each.bundles.map(describeBundle).join(' or '),
                  ]
                    .filter(Boolean)
                    .join(' · ')}
                />
              ))}
              {data.options.length > 0 && data.accounts.length > 0 && <Divider />}
              {data.accounts.map((each) => (
                <AvailableReward
                  key={each.id}
                  icon="zelk-points-regular"
                  title={`${formatNumber(each.availablePoints)} points for your household`}
                  // Whoever has several leases tells their points apart by the home.
                  note={data.accounts.length > 1 ? each.residenceName : 'Deposit them or share with roommates'}
                  onPress={() => pickAccount(each)}
                />
              ))}
            </Box>
          )
        }
      </QueryView>
      <BundleClaimFlowSheet innerRef={claimRef} awardOptionSelected={option} onSuccess={showClaimed} onClose={reset} />
      <SheetPartial
        ref={accountRef}
        accessibilityLabel={isChoosingAccounts ? 'Choose an account' : 'Deposit points'}
        goBack={isChoosingAccounts && (() => flow.setCurrentStep(flow.currentStep - 1))}
        onClosed={reset}
      >
        {account && <ClaimAccountRewardsWrapper account={account} onClose={closeAccount} />}
      </SheetPartial>
      <BundleClaimSuccess
        innerRef={successRef}
        claimId={claim?.claimId}
        bundleItems={claimedItems}
        isFeatured={hasUnit(claimedItems, AwardUnit.fixedPointAmount)}
        onSuccess={clearState}
      />
    </Page>
  );
}
