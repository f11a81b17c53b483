import type {
  LeaseOption,
  LeaseRenewalOffer,
  LeaseRenewalOption,
  ManagedLease,
} from '@core/features/lease-management/types';
import { formatLeaseAddress, getLeaseStage } from '@core/features/leases/rules';
import { describeLeaseDates, formatLeaseLength } from '@core/features/leases/texts';
import { externalLinks } from '@core/features/legal-documents/external-links';
import { formatNumber } from '@core/services/format/shared-formatters';
import { openExternalLink } from '@core/services/links/open-link';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingRowGroup } from '@kit/screen/loading';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';
import { useUnitDisplayData } from '../hooks';
import { ChoiceRow } from './ChoiceRow';
import { formatRent, Info, InnerContainer } from './layout';

export function UnitSummary({ lease }: { lease: ManagedLease }) {
  const { residentName, bedrooms, bathrooms, squareFeet, propertyImages, isLoading } = useUnitDisplayData(lease);
  if (isLoading) return <LoadingRowGroup count={1} />;
  const facts = [
    bedrooms ? `${bedrooms} bed` : lease.numberOfBedrooms === 0 && 'Studio',
    bathrooms > 0 && `${bathrooms} bath`,
    squareFeet && `${formatNumber(squareFeet)} sq ft`,
  ];
  return (
    <Box flexDirection="row" alignItems="center" gap="between-md">
      {propertyImages[0] && <CoreImage source={{ uri: propertyImages[0].url }} style={styles.picture} alt="" />}
      <Box flex={1}>
        <Strong.Xs mask>{formatLeaseAddress(lease).join(', ')}</Strong.Xs>
        <Secondary.Xs>{facts.filter(Boolean).join(' · ')}</Secondary.Xs>
        <Secondary.Xs mask>Prepared for {residentName}</Secondary.Xs>
      </Box>
    </Box>
  );
}

/** The terms of a lease once there is nothing to choose. */
export const LeaseRenewalOfferStabilizedOption = ({ option }: { option: LeaseOption }) => (
  <InnerContainer>
    <Box flexDirection="row" columnGap="between-3xl" flexWrap="wrap">
      <Info label="Rent" value={formatRent(option.monthlyRentCents)} />
      <Info label="Term" value={formatLeaseLength(option.leaseLengthMonths)} />
    </Box>
    <Secondary.Sm>{describeLeaseDates(option)}</Secondary.Sm>
  </InnerContainer>
);

interface OfferProps {
  offer: LeaseRenewalOffer;
  currentRentCents?: number;
  selectedOption?: LeaseRenewalOption;
  onSelect: (option: LeaseRenewalOption) => void;
  /** Loads the offer again. */
  onRetry: () => unknown;
}

export function RenewalOfferSection({ offer, currentRentCents, selectedOption, onSelect, onRetry }: OfferProps) {
  const isAnswered = offer.selectedLeaseRenewalEventId || getLeaseStage(offer.status) !== 'undecided';
  const isFixed = isAnswered || offer.leaseRenewalOptions.length === 1;
  if (selectedOption && isFixed) return <LeaseRenewalOfferStabilizedOption option={selectedOption} />;
  // No property makes an offer without a term, so there are some that couldn't be read.
  if (!selectedOption)
    return <ErrorState title="We couldn’t load your renewal terms" onRetry={onRetry} error={undefined} />;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Choose your term" />
      <Box role="radiogroup" accessibilityLabel="Lease term" gap="between-sm">
        {offer.leaseRenewalOptions.map((option) => {
          const [length, rent] = [formatLeaseLength(option.leaseLengthMonths), formatRent(option.monthlyRentCents)];
          return (
            <ChoiceRow
              key={option.leaseRenewalEventId}
              isSelected={option.leaseRenewalEventId === selectedOption?.leaseRenewalEventId}
              onPress={() => onSelect(option)}
            >
              <Box flexDirection="row" justifyContent="space-between" flexWrap="wrap">
                <Strong.Xs>{length}</Strong.Xs>
                <Strong.Xs tabular>{rent}</Strong.Xs>
              </Box>
              <Secondary.Xs>{describeLeaseDates(option)}</Secondary.Xs>
            </ChoiceRow>
          );
        })}
      </Box>
      {currentRentCents !== undefined && (
        <Secondary.Xs>Your current rent is {formatRent(currentRentCents)}.</Secondary.Xs>
      )}
    </Box>
  );
}

export const LegalLink = ({ page, children }: { page: string; children: string }) => (
  <Secondary.Xs underline role="link" onPress={() => void openExternalLink(page)}>
    {children}
  </Secondary.Xs>
);

export const LeaseRenewalTermsAndConditions = ({ isPrimaryLeaseholder }: { isPrimaryLeaseholder: boolean }) => (
  <Secondary.Xs>
    {`By clicking "${isPrimaryLeaseholder ? 'Confirm' : 'Sign'} your renewal", you agree to the `}
    <LegalLink page={externalLinks.Legal.ZelkServicesTermsOfUse}>
      Zelk Lease Information Service Terms and Conditions
    </LegalLink>
    {
      " and authorize Zelk to notify your property manager of your intent to renew your lease based on the terms selected above. If applicable, you also confirm you've selected your renewal package (if applicable) and agree to the "
    }
    <LegalLink page={externalLinks.Legal.TermsConditions}>Terms and Conditions</LegalLink>.
  </Secondary.Xs>
);

const styles = StyleSheet.create({ picture: { width: 64, height: 64, borderRadius: 12 } });
