import useAutopay, { useLoadAutopay } from '@app/shared/home/use-autopay';
import { selectCorvantaLeaseId, useListAutopayConfigsQuery } from '@core/features/autopay/requests';
import { hasUnit } from '@core/features/awards/bundles';
import { AwardUnit } from '@core/features/awards/types';
import { formatLeaseAddress, getLeaseStage, hasDocument, isOneOf } from '@core/features/leases/rules';
import { describeAutopayShortfall } from '@core/features/leases/texts';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useRoute } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query';
import { useSelector } from 'react-redux';
import { RewardsRenewalPanel } from '../../awards/parts/RewardsRenewalPanel';
import { type OfferEntry, titleOf, useOfferChoice } from '../../lease-callout/offer';
import { LeaseInfoBox } from '../../lease-callout/parts/elements';
import { SigningProgress } from '../../lease-callout/parts/ProgressTrackerHorizontal';
import { useOfferPolling } from '../hooks';
import { LeaseFaqs } from '../parts/LeaseFaqs';
import { InnerContainer, SelectedLease } from '../parts/layout';
import { LeaseRenewalOfferStabilizedOption } from '../parts/offer-sections';
import { describeStatus } from '../texts';
import { useOpenLeaseDocument, useSignLease } from '../use-lease-document';
import LeaseRenewalScreen from './LeaseRenewalScreen';

const TITLE = 'Lease status';

/** Follows a confirmed renewal or a new lease to the last signature. */
export default function LeaseConfirmation() {
  const type = useRoute().name === 'NewLeaseConfirmation' ? 'new-lease' : 'lease-renewal';
  return (
    <SelectedLease title={TITLE} emptyTitle="No lease in progress" type={type} purpose="follow">
      {(entry) => {
        if (entry.offer && getLeaseStage(entry.offer.status) !== 'undecided') return <Status entry={entry} />;
        // By link, before the member has answered.
        return type === 'lease-renewal' && entry.type === type && <LeaseRenewalScreen />;
      }}
    </SelectedLease>
  );
}

function AutopayShortfall({ rentCents, newRentCents }: { rentCents?: number; newRentCents?: number }) {
  const { autopayConfig, navigateToAutopay } = useAutopay();
  useLoadAutopay(true);
  const leaseId = useSelector(selectCorvantaLeaseId);
  const { currentData: household = [] } = useListAutopayConfigsQuery(leaseId ? { leaseId } : skipToken);
  const roommates = household.filter(({ id, status }) => id !== autopayConfig?.id && status !== 'INACTIVE');
  const note = describeAutopayShortfall(autopayConfig, rentCents, newRentCents, roommates);
  if (!note) return null;
  return (
    <RowGroup>
      <LinkRow
        icon="calendar-check-regular"
        title="Update your autopay"
        note={note}
        onPress={() => navigateToAutopay()}
      />
    </RowGroup>
  );
}

function Status({ entry }: { entry: OfferEntry }) {
  const { offer, lease } = entry;
  const { navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const { selectedOption, selectedBundle, setSelectedBundle, documentKey } = useOfferChoice(entry);
  const { sign, isSigning } = useSignLease(documentKey, formatLeaseAddress(lease).join(', '), selectedOption);
  const { open, isOpening } = useOpenLeaseDocument(documentKey);
  useOfferPolling(offer.status, 2000);

  const stage = getLeaseStage(offer.status);
  const isActive = !isOneOf(stage, ['vacating', 'closed']);
  const hasPackage = Boolean(selectedOption?.bundles.length) && !hasUnit(selectedBundle?.items ?? [], AwardUnit.rent);

  let footer = <Button content="Done" size="large" behavior="fill" color="secondary" onPress={goBack} />;
  if (stage === 'ready')
    footer = <Button content="Sign lease" size="large" behavior="fill" isLoading={isSigning} onPress={sign} />;
  if (stage === 'complete' && hasPackage)
    footer = (
      <Button content="View your awards" size="large" behavior="fill" onPress={() => navigateTo('ResidentAwards')} />
    );

  return (
    <Page
      title={TITLE}
      heading={titleOf(entry)}
      description={formatLeaseAddress(lease).join(', ')}
      mask
      footer={footer}
      action={<LeaseFaqs showSmallButton faqType={entry.type} leasingContactEmail={lease.leasingContactEmail} />}
    >
      <InnerContainer>
        <LeaseInfoBox icon="signature-regular" message={describeStatus(offer.status)} />
        {isActive && <SigningProgress offer={offer} />}
      </InnerContainer>
      {isActive && selectedOption && <LeaseRenewalOfferStabilizedOption option={selectedOption} />}
      {isActive && lease.isCurrentLease && (
        <AutopayShortfall rentCents={lease.monthlyRentCents} newRentCents={selectedOption?.monthlyRentCents} />
      )}
      {hasDocument(offer.status) && (
        <RowGroup>
          <LinkRow
            icon="document-lines-regular"
            title="Read your lease"
            note={isOpening ? 'Opening…' : 'PDF'}
            onPress={open}
          />
        </RowGroup>
      )}
      {isActive && selectedOption && (
        <RewardsRenewalPanel
          offer={offer}
          option={selectedOption}
          selectedBundle={selectedBundle}
          onSelect={setSelectedBundle}
        />
      )}
    </Page>
  );
}
