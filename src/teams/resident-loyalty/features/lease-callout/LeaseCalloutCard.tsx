import type { LeaseOption } from '@core/features/lease-management/types';
import { useLeaseRenewalSelection } from '@core/features/leases/hooks';
import { formatLeaseAddress, getLeaseStage, isOneOf } from '@core/features/leases/rules';
import { describeLeaseDates, formatLeaseLength } from '@core/features/leases/texts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useOfferPolling, useSelectedLease } from '../lease/hooks';
import { formatRent, InnerContainer } from '../lease/parts/layout';
import { describeStatus } from '../lease/texts';
import { type OfferEntry, offerScreenOf, titleOf, useTrackDecision } from './offer';
import { CalloutTitle } from './parts/elements';

/** Where the selected lease's offer stands, and the way to its next step. */
export function LeaseCalloutCard() {
  const { entry } = useSelectedLease();
  useOfferPolling(entry?.offer?.status, 10_000);
  return entry?.offer ? <LeaseCalloutCardVariantRenderer entry={entry} /> : null;
}

/** It names the home unless that is the one that My Home is about. */
function LeaseCalloutCardVariantRenderer({ entry }: { entry: OfferEntry }) {
  const isOtherHome = entry.type === 'new-lease' || entry.lease.isCurrentLease === false;
  return (
    <InnerContainer>
      <CalloutTitle title={titleOf(entry)} offer={entry.offer} />
      <Secondary.Sm>{describeStatus(entry.offer.status)}</Secondary.Sm>
      {isOtherHome && <Strong.Xs mask>{formatLeaseAddress(entry.lease).join(', ')}</Strong.Xs>}
      {entry.type === 'new-lease' ? (
        <NewLeaseCalloutCardAuthenticated entry={entry} />
      ) : (
        <RenewYourLeaseCalloutCardAuthenticated entry={entry} />
      )}
    </InnerContainer>
  );
}

const Price = ({ option }: { option: LeaseOption }) => (
  <Box>
    <Strong.Lg tabular aria-live="polite">
      {formatRent(option.monthlyRentCents)}
    </Strong.Lg>
    <Secondary.Xs>{describeLeaseDates(option)}</Secondary.Xs>
  </Box>
);

function NewLeaseCalloutCardAuthenticated({ entry }: { entry: Extract<OfferEntry, { type: 'new-lease' }> }) {
  const { navigateTo } = useZelkNavigation();
  const { offer } = entry;
  const isReady = getLeaseStage(offer.status) === 'ready';
  return (
    <>
      {offer.option && <Price option={offer.option} />}
      <Button
        content={isReady ? 'Review and sign' : 'View status'}
        color={isReady ? 'primary' : 'secondary'}
        behavior="fill"
        onPress={() => navigateTo(offerScreenOf(entry))}
      />
    </>
  );
}

function RenewYourLeaseCalloutCardAuthenticated({ entry }: { entry: Extract<OfferEntry, { type: 'lease-renewal' }> }) {
  const { navigateTo } = useZelkNavigation();
  const { selectedOption, setSelectedOption } = useLeaseRenewalSelection();
  const trackDecision = useTrackDecision(entry);
  const options = entry.offer.leaseRenewalOptions;
  const stage = getLeaseStage(entry.offer.status);
  if (isOneOf(stage, ['vacating', 'closed'])) return null;

  if (stage !== 'undecided') {
    return (
      <>
        {selectedOption && <Price option={selectedOption} />}
        <Button
          content={stage === 'ready' ? 'Review and sign' : 'View status'}
          color={stage === 'ready' ? 'primary' : 'secondary'}
          behavior="fill"
          onPress={() => navigateTo('LeaseRenewalConfirmation')}
        />
      </>
    );
  }

  if (!selectedOption)
    return <Button content="Review renewal" behavior="fill" onPress={() => navigateTo('LeaseRenewal')} />;

  const confirm = () => {
    trackDecision('CONFIRM_RENEWAL');
    setSelectedOption(selectedOption);
    navigateTo('LeaseRenewal', { selectedLeaseRenewalEventId: selectedOption.leaseRenewalEventId });
  };

  return (
    <>
      {(options.length === 2 || options.length === 3) && (
        <ButtonSegmented
          choices={options.length}
          size="small"
          accessibilityLabel="Lease term selection"
          accessibilityHint="Select your preferred lease term length"
          segmentContent={options.map(({ leaseLengthMonths }) => formatLeaseLength(leaseLengthMonths))}
          position={options.indexOf(selectedOption)}
          onPositionChange={(position) => setSelectedOption(options[position])}
        />
      )}
      <Price option={selectedOption} />
      <Button content="Review renewal" behavior="fill" onPress={confirm} />
    </>
  );
}
