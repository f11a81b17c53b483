import { describeBundle, getBundles } from '@core/features/awards/bundles';
import type { LeaseRenewalOffer, LeaseRenewalOption, PropertyFee } from '@core/features/lease-management/types';
import type { RenewalSelection } from './requests';
import { getLeaseStage } from './rules';

/** What the member confirms. The term and the property's fees are as they saw them, and absent when they decline. */
export interface RenewalDecision {
  selection: RenewalSelection;
  option?: LeaseRenewalOption;
  fees?: PropertyFee[];
}

const requiredFeesOf = (fees: PropertyFee[] = []) =>
  fees
    .filter(({ isRequired }) => isRequired)
    .map(({ amount, frequencyCode }) => `${amount} ${frequencyCode}`)
    .sort()
    .join();

function termsOf(option: LeaseRenewalOption | undefined, bundleId?: string) {
  const bundle = getBundles(option).find(({ id }) => id === bundleId);
  const reward = bundle && describeBundle(bundle);
  return [option?.monthlyRentCents, option?.totalRentWithFeesCents, option?.startDate, option?.endDate, reward].join();
}

/** Says why a decision no longer fits the offer, if it doesn't. */
export function findOfferChange(
  { selection, option, fees }: RenewalDecision,
  offer?: LeaseRenewalOffer,
): string | undefined {
  const stage = getLeaseStage(offer?.status);
  if (!offer || stage === 'closed') return 'This offer is no longer open.';
  if (stage !== 'undecided') return 'This offer has already been answered.';
  if (!option) return undefined;
  const current = offer.leaseRenewalOptions.find((each) => each.leaseRenewalEventId === option.leaseRenewalEventId);
  const isSame =
    current !== undefined &&
    termsOf(current, selection.selectedBundleId) === termsOf(option, selection.selectedBundleId) &&
    requiredFeesOf(offer.fees) === requiredFeesOf(fees);
  return isSame ? undefined : 'Your property updated this offer. Please review the new terms.';
}

export function isSelectionOnRecord(selection: RenewalSelection, offer: LeaseRenewalOffer): boolean {
  if (offer.campaignOfferEventId !== selection.campaignOfferEventId) return false;
  return selection.vacatedSelected
    ? getLeaseStage(offer.status) === 'vacating'
    : offer.selectedLeaseRenewalEventId === selection.selectedLeaseRenewalEventId;
}
