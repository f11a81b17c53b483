import type { LeaseEntry, LeaseOption } from '@core/features/lease-management/types';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import type { ReactNode } from 'react';
import { MonthlyCost } from '../../fee-calculator/PropertyFeeCalculator';
import { LeaseDecisionCard } from '../../lease-callout/LeaseDecisionCard';
import { FAQSheet } from './LeaseFaqs';
import { ContentContainer, LeaseRenewalHeader, LeaseScreenContainer } from './layout';
import { UnitSummary } from './offer-sections';

interface Props {
  title: string;
  entry: Exclude<LeaseEntry, { type: 'my-lease' }>;
  option?: LeaseOption;
  onDecline?: () => void;
  children: ReactNode;
}

/** The frame of a renewal or a new lease: the unit, the offer, its fees, and the decision docked below. */
export function OfferPage({ title, entry, option, onDecline, children }: Props) {
  const goBack = useNavigationGoBack();
  const { ref, open, close } = useZelkSheet();
  return (
    <LeaseScreenContainer>
      <LeaseRenewalHeader title={title} onBackPress={goBack} onFaqPress={open} />
      <ContentContainer>
        <UnitSummary lease={entry.lease} />
        {children}
        {option && <MonthlyCost fees={entry.offer.fees} option={option} />}
      </ContentContainer>
      <LeaseDecisionCard entry={entry} onDecline={onDecline} />
      <FAQSheet
        sheetRef={ref}
        faqType={entry.type}
        onClose={close}
        leasingContactEmail={entry.lease.leasingContactEmail}
      />
    </LeaseScreenContainer>
  );
}
