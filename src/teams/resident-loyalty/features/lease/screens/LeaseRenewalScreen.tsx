import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { LeaseEntry, LeaseRenewalOffer } from '@core/features/lease-management/types';
import { useLeaseRenewalData, useLeaseRenewalSelection } from '@core/features/leases/hooks';
import { getLeaseExpiration, getLeaseStage, isOneOf } from '@core/features/leases/rules';
import { setRenewalAnswer } from '@core/features/leases/state';
import { LeaseRenewalStatus, VacateReason } from '@core/features/leases/statuses';
import { describeLeaseDates } from '@core/features/leases/texts';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useRouteParams } from '@core/services/navigation/use-zelk-navigation';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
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
import { isKnownStatus, VACATE_REASONS } from '../texts';
import { showLeaseToast } from '../use-lease-document';
import { useRenewalDecision, useRenewalLookUp } from '../use-renewal-decision';

export default function LeaseRenewalScreen() {
  return (
    <SelectedLease title="Lease renewal" emptyTitle="No renewal offer right now" type="lease-renewal">
      {(entry) => entry.type === 'lease-renewal' && <LeaseRenewalScreenInner key={entry.lease.leaseId} entry={entry} />}
    </SelectedLease>
  );
}

function LeaseRenewalScreenInner({ entry }: { entry: Extract<LeaseEntry, { type: 'lease-renewal' }> }) {
  const { offer, lease } = entry;
  const { selectedOption, selectedBundle, setSelectedOption, setSelectedBundle } = useLeaseRenewalSelection();
  const { refetchOffers } = useLeaseRenewalData();
  const [isDeclining, setIsDeclining] = useState(false);
  const submission = useRenewalLookUp(offer);
  const { openAttempts } = useSubmissionStatus(submission.name);
  const stage = getLeaseStage(offer.status);
  // An offer takes one answer, so an attempt that the member has replaced can't go through anymore.
  const isSuperseded = stage !== 'undecided' && openAttempts.some(({ isAcknowledged }) => isAcknowledged);
  const isOver = isOneOf(stage, ['vacating', 'closed']);
  const daysLeft = getLeaseExpiration(lease.endDate, toLocalDay(useToday())).leaseExpirationDaysLeft;
  const hasLeaseEnded = daysLeft !== null && daysLeft < 0;

  const arrivedWith = useRouteParams<'LeaseRenewal'>()?.selectedLeaseRenewalEventId;
  const pickTerm = useEffectEvent((id?: string) => {
    const option = offer.leaseRenewalOptions.find(({ leaseRenewalEventId }) => leaseRenewalEventId === id);
    if (option) setSelectedOption(option);
  });
  useEffect(() => pickTerm(arrivedWith), [arrivedWith]);

  return (
    <>
      <OfferPage
        title="Lease renewal"
        entry={entry}
        option={isOver ? undefined : selectedOption}
        onDecline={() => setIsDeclining(true)}
      >
        {!isSuperseded && (
          <OpenAttemptNotice
            submission={submission}
            noun="decision"
            advice="We’ll update this page as soon as we know."
          />
        )}
        {isOver && isKnownStatus(offer.status) && (
          <EmptyState
            icon="house-simple-regular"
            title={hasLeaseEnded ? 'Your lease has ended' : 'Your current lease stays the same'}
            text={hasLeaseEnded ? undefined : describeLeaseDates({ endDate: lease.endDate })}
          />
        )}
        {!isOver && (
          <RenewalOfferSection
            offer={offer}
            currentRentCents={lease.monthlyRentCents}
            selectedOption={selectedOption}
            onSelect={setSelectedOption}
            onRetry={refetchOffers}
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
      <DeclineDialog offer={offer} show={isDeclining && stage === 'undecided'} onClose={() => setIsDeclining(false)} />
    </>
  );
}

interface DeclineProps {
  offer: LeaseRenewalOffer;
  show: boolean;
  onClose: () => void;
}

function DeclineDialog({ offer, show, onClose }: DeclineProps) {
  const dispatch = useAppDispatch();
  const { submit, isSubmitting } = useRenewalDecision(offer);
  const [reason, setReason] = useState<VacateReason>(VacateReason.none);
  const [error, setError] = useState<string>();

  async function decline() {
    const selection = {
      campaignOfferEventId: offer.campaignOfferEventId,
      selectedLeaseRenewalEventId: null,
      vacatedSelected: true,
      ...(reason !== VacateReason.none && { vacateReason: reason }),
    };
    setError(undefined);
    const outcome = await submit({ selection });
    if (outcome.kind === 'refused') {
      console.warn('Failed to submit lease decline:', outcome.error);
      const message = getErrorMessage(outcome.error, 'Failed to submit lease decline. Please try again.');
      setError(message);
      return showLeaseToast(message, 'negative');
    }
    if (outcome.kind === 'unknown') onClose();
    if (outcome.kind !== 'accepted') return;
    onClose();
    const { campaignOfferEventId } = offer;
    dispatch(setRenewalAnswer({ campaignOfferEventId, status: LeaseRenewalStatus.ESIGN_OFF_VACATE_PENDING }));
    showLeaseToast('Your decision not to renew has been submitted successfully.', 'positive');
  }

  /** A reason that was never sent can't be unchosen, so the dialog asks afresh. */
  function cancel() {
    setReason(VacateReason.none);
    setError(undefined);
    onClose();
  }

  return (
    <DecisionDialog
      show={show}
      title="Not renewing?"
      confirmLabel="I’m moving out"
      isBusy={isSubmitting}
      error={error}
      onConfirm={() => void decline()}
      onClose={cancel}
    >
      <Secondary.Sm>
        We’ll tell your property you’re moving out when your lease ends. You can’t undo this in the app. Want to tell
        them why?
      </Secondary.Sm>
      <Box role="radiogroup" accessibilityLabel="Reason (optional)" gap="between-sm">
        {VACATE_REASONS.map(({ id, label }) => (
          <ChoiceRow key={id} isSelected={reason === id} onPress={() => setReason(id)}>
            <Body.Sm>{label}</Body.Sm>
          </ChoiceRow>
        ))}
      </Box>
    </DecisionDialog>
  );
}
