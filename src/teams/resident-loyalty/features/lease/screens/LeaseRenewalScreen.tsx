import type { LeaseEntry, LeaseRenewalOffer } from '@core/features/lease-management/types';
import { useLeaseRenewalSelection } from '@core/features/leases/hooks';
import { useSubmitLeaseRenewalSelectionMutation } from '@core/features/leases/requests';
import { getLeaseStage, isOneOf } from '@core/features/leases/rules';
import { VacateReason } from '@core/features/leases/statuses';
import { formatLeaseDateRange } from '@core/features/leases/texts';
import { useRouteParams } from '@core/services/navigation/use-zelk-navigation';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useEffect, useEffectEvent, useState } from 'react';
import { RewardsRenewalPanel } from '../../awards/parts/RewardsRenewalPanel';
import { DecisionDialog } from '../../lease-callout/LeaseDecisionCard';
import { ChoiceRow } from '../parts/ChoiceRow';
import { SelectedLease } from '../parts/layout';
import { OfferPage } from '../parts/OfferPage';
import { RenewalOfferSection } from '../parts/offer-sections';
import { VACATE_REASONS } from '../texts';
import { showLeaseToast, useSingleTask } from '../use-lease-document';

export default function LeaseRenewalScreen() {
  return (
    <SelectedLease title="Lease renewal" emptyTitle="No renewal offer right now">
      {(entry) => entry.type === 'lease-renewal' && <LeaseRenewalScreenInner key={entry.lease.leaseId} entry={entry} />}
    </SelectedLease>
  );
}

function LeaseRenewalScreenInner({ entry }: { entry: Extract<LeaseEntry, { type: 'lease-renewal' }> }) {
  const { offer, lease } = entry;
  const { selectedOption, selectedBundle, setSelectedOption, setSelectedBundle } = useLeaseRenewalSelection();
  const [isDeclining, setIsDeclining] = useState(false);
  const isOver = isOneOf(getLeaseStage(offer.status), ['vacating', 'closed']);

  const arrivedWith = useRouteParams<'LeaseRenewal'>()?.selectedLeaseRenewalEventId;
  const pickTerm = useEffectEvent((id?: string) => {
    const option = offer.leaseRenewalOptions.find(({ leaseRenewalEventId }) => leaseRenewalEventId === id);
    if (option) setSelectedOption(option);
  });
  useEffect(() => pickTerm(arrivedWith), [arrivedWith]);

  return (
    <>
      <OfferPage
        heading="Lease renewal"
        entry={entry}
        option={isOver ? undefined : selectedOption}
        onDecline={() => setIsDeclining(true)}
      >
        {isOver && (
          <EmptyState
            icon="house-simple-regular"
            title="Your current lease stays the same"
            text={formatLeaseDateRange(undefined, lease.endDate)}
          />
        )}
        {!isOver && (
          <RenewalOfferSection
            offer={offer}
            currentRentCents={lease.monthlyRentCents}
            selectedOption={selectedOption}
            onSelect={setSelectedOption}
          />
        )}
        {!isOver && selectedOption && (
          <RewardsRenewalPanel
            offer={offer}
            option={selectedOption}
            selectedBundle={selectedBundle}
            onSelect={setSelectedBundle}
          />
        )}
      </OfferPage>
      <DeclineDialog offer={offer} show={isDeclining} onClose={() => setIsDeclining(false)} />
    </>
  );
}

function DeclineDialog({ offer, show, onClose }: { offer: LeaseRenewalOffer; show: boolean; onClose: () => void }) {
  const [submitSelection] = useSubmitLeaseRenewalSelectionMutation();
  const [reason, setReason] = useState<VacateReason>(VacateReason.none);
  const { isBusy, run } = useSingleTask();

  async function decline() {
    const { error } = await submitSelection({
      campaignOfferEventId: offer.campaignOfferEventId,
      selectedLeaseRenewalEventId: null,
      vacatedSelected: true,
      ...(reason !== VacateReason.none && { vacateReason: reason }),
    });
    if (error) {
      console.warn('Failed to submit lease decline:', error);
      return showLeaseToast('Failed to submit lease decline. Please try again.', 'negative');
    }
    onClose();
    showLeaseToast('Your decision not to renew has been submitted successfully.', 'positive');
  }

  return (
    <DecisionDialog
      show={show}
      title="Not renewing?"
      confirmLabel="I’m moving out"
      isBusy={isBusy}
      onConfirm={() => void run(decline)}
      onClose={onClose}
    >
      <Secondary.Sm>
        We’ll tell your property you’re moving out when your lease ends. You can’t undo this in the app. Want to tell
        them why?
      </Secondary.Sm>
      <Box role="radiogroup" accessibilityLabel="Reason (optional)" gap="between-sm">
        {VACATE_REASONS.map(({ id, label }) => (
          <ChoiceRow key={id} label={label} isSelected={reason === id} onPress={() => setReason(id)}>
            <Body.Sm>{label}</Body.Sm>
          </ChoiceRow>
        ))}
      </Box>
    </DecisionDialog>
  );
}
