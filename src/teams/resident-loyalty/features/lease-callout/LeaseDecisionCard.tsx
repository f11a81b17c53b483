import { describeBundle } from '@core/features/awards/bundles';
import type { AwardBundle } from '@core/features/awards/types';
import type { LeaseRenewalOption, PropertyFee } from '@core/features/lease-management/types';
import { useLeaseRenewalData, useLeaseRenewalSelection } from '@core/features/leases/hooks';
import { getLeaseStage, isOneOf } from '@core/features/leases/rules';
import { setRenewalAnswer } from '@core/features/leases/state';
import { LeaseRenewalStatus } from '@core/features/leases/statuses';
import { formatLeaseDateRange, formatLeaseLength } from '@core/features/leases/texts';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { ValueLine } from '@kit/screen/rows';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type ComponentProps, type ReactNode, useState } from 'react';
import { ButtonsContainer, formatRent } from '../lease/parts/layout';
import { LeaseRenewalTermsAndConditions } from '../lease/parts/offer-sections';
import { showLeaseToast } from '../lease/use-lease-document';
import { useRenewalDecision } from '../lease/use-renewal-decision';
import { type OfferEntry, titleOf, useTrackDecision } from './offer';
import { LeaseCalloutCardPresentation } from './parts/LeaseCalloutCardPresentation';

interface DialogProps {
  show: boolean;
  title: string;
  confirmLabel: string;
  isBusy: boolean;
  /** Why the last attempt failed. */
  error?: string;
  onConfirm: () => void;
  onClose: () => void;
  children: ReactNode;
}

export const DecisionDialog = ({
  show,
  title,
  confirmLabel,
  isBusy,
  error,
  onConfirm,
  onClose,
  children,
}: DialogProps) => (
  <SheetDialog show={show} close={onClose} accessibilityLabel={title}>
    <Box gap="between-md" pt="padding-4xl">
      <Heading.Sm>{title}</Heading.Sm>
      {children}
      <ErrorText isTriedAgain={isBusy}>{error}</ErrorText>
      <ButtonsContainer>
        <Button content={confirmLabel} behavior="fill" isLoading={isBusy} onPress={onConfirm} />
        <Button content="Cancel" behavior="fill" color="secondary" isDisabled={isBusy} onPress={onClose} />
      </ButtonsContainer>
    </Box>
  </SheetDialog>
);

interface Terms {
  option: LeaseRenewalOption;
  bundle?: AwardBundle;
  fees?: PropertyFee[];
}

/** The docked card of an offer, with its actions and the renewal's confirmation. */
export function LeaseDecisionCard({ entry, onDecline }: { entry: OfferEntry; onDecline?: () => void }) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const { selectedOption, selectedBundle, setSelectedOption } = useLeaseRenewalSelection();
  const { submit, isSubmitting } = useRenewalDecision(entry.offer);
  const { refetchOffers } = useLeaseRenewalData();
  const trackDecision = useTrackDecision(entry);
  const [isConfirming, setIsConfirming] = useState(false);
  // As they were at the press. The property may change or withdraw them while the member reads them.
  const [terms, setTerms] = useState<Terms>();
  const [error, setError] = useState<string>();
  const stage = getLeaseStage(entry.offer.status);
  const isPrimaryLeaseholder = entry.offer.isPrimaryLeaseholder ?? true;

  const showStatus = () =>
    navigation.replace(entry.type === 'new-lease' ? 'NewLeaseConfirmation' : 'LeaseRenewalConfirmation');

  function handleSignLease() {
    trackDecision(entry.type.toUpperCase());
    showStatus();
  }

  function handleConfirmRenewal() {
    if (entry.type !== 'lease-renewal' || !selectedOption) return;
    trackDecision('CONFIRM_RENEWAL');
    setSelectedOption(selectedOption);
    setTerms({ option: selectedOption, bundle: selectedBundle, fees: entry.offer.fees });
    setError(undefined);
    setIsConfirming(true);
  }

  async function handleConfirmRenewFromDialog({ option, bundle, fees }: Terms) {
    if (entry.type !== 'lease-renewal') return;
    const selection = {
      campaignOfferEventId: entry.offer.campaignOfferEventId,
      selectedLeaseRenewalEventId: option.leaseRenewalEventId,
      vacatedSelected: false,
      ...(bundle && { selectedBundleId: bundle.id }),
    };
    const outcome = await submit({ selection, option, fees });
    if (outcome.kind === 'refused') {
      console.warn('Failed to submit lease renewal selection:', outcome.error);
      const reason = getErrorMessage(outcome.error, 'Failed to submit lease renewal. Please try again.');
      setError(reason);
      return showLeaseToast(reason, 'negative');
    }
    if (outcome.kind === 'busy') return;
    setIsConfirming(false);
    if (outcome.kind !== 'accepted') return;
    showLeaseToast('Your lease renewal request has been submitted successfully!', 'positive');
    const { campaignOfferEventId } = selection;
    dispatch(setRenewalAnswer({ campaignOfferEventId, status: LeaseRenewalStatus.ESIGN_OFF_PENDING }));
    await refetchOffers();
    if (navigation.isFocused()) navigation.replace('LeaseRenewalConfirmation');
  }

  let action: ComponentProps<typeof LeaseCalloutCardPresentation>['action'] = {
    label: 'View status',
    onPress: showStatus,
  };
  if (stage === 'undecided')
    action = {
      label: 'Renew lease',
      offReason: !selectedOption && 'Try again to see your terms',
      onPress: handleConfirmRenewal,
    };
  if (stage === 'ready') action = { label: 'Continue to sign', onPress: handleSignLease };
  if (isOneOf(stage, ['vacating', 'closed'])) action = undefined;

  return (
    <>
      <LeaseCalloutCardPresentation
        type={entry.type}
        isAuthenticated
        title={titleOf(entry)}
        offer={entry.offer}
        action={action}
        onDecline={stage === 'undecided' ? onDecline : undefined}
      />
      {terms && (
        <DecisionDialog
          show={isConfirming && stage === 'undecided'}
          title="Ready to renew?"
          confirmLabel={`${isPrimaryLeaseholder ? 'Confirm' : 'Sign'} your renewal`}
          isBusy={isSubmitting}
          error={error}
          onConfirm={() => void handleConfirmRenewFromDialog(terms)}
          onClose={() => setIsConfirming(false)}
        >
          <Box>
            <ValueLine label="Term" value={formatLeaseLength(terms.option.leaseLengthMonths)} />
            <ValueLine label="Dates" value={formatLeaseDateRange(terms.option.startDate, terms.option.endDate)} />
            <ValueLine label="Rent" value={formatRent(terms.option.monthlyRentCents)} />
            {terms.option.bundles.length > 0 && (
              <ValueLine label="Reward" value={terms.bundle ? describeBundle(terms.bundle) : 'Choose later'} />
            )}
          </Box>
          <LeaseRenewalTermsAndConditions isPrimaryLeaseholder={isPrimaryLeaseholder} />
        </DecisionDialog>
      )}
    </>
  );
}
