import { MemberBenefitsCard } from '@app/teams/payments/parts/MemberBenefitsCard';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Divider } from '@kit/layout/Divider';
import { LoadingRowGroup } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { Caret, ValueLine } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import type { ReactNode } from 'react';
import { MORTGAGE_OPTIONS, type MortgageOptimization } from '../constants';
import { useGetBuyingPowerProfileQuery, useGetPropertyPricingQuery } from '../requests';
import { formatRoundedDollars, getDebtToIncome, getListingBenefits } from '../rules';
import type { PropertyDetails, PropertyPricing } from '../types';
import { DetailsBlock } from './listing-pieces';
import { AffordabilityBar, BuyingProfileGateCard, openIncomeSheet } from './profile-pieces';
import { MortgageOptimizationSheet } from './search-sheets';

const CostCard = ({ title, action, children }: { title: string; action?: ReactNode; children: ReactNode }) => (
  <Box gap="between-sm">
    <SectionHeading title={title} action={action} />
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-sm">{children}</Box>
    </Card>
  </Box>
);

/** Leave out the `total` when one of the lines is unknown. */
function CostLines({ lines, total }: { lines: [string, number | undefined][]; total?: number }) {
  return (
    <>
      {lines.map(([label, amount]) =>
        amount ? <ValueLine key={label} label={label} value={formatRoundedDollars(amount)} /> : null,
      )}
      {total !== undefined && (
        <>
          {lines.some(([, amount]) => amount) && <Divider />}
          <ValueLine isTotal label="Total" value={formatRoundedDollars(total)} />
        </>
      )}
    </>
  );
}

function Costs({ pricing }: { pricing: PropertyPricing }) {
  const { data: profile } = useGetBuyingPowerProfileQuery();
  const dti = getDebtToIncome(pricing.monthlyPayment, profile);
  const { downPayment, closingCosts } = pricing;
  const hasUpfrontCosts = downPayment !== undefined || closingCosts !== undefined;
  return (
    <>
      <CostCard title="Monthly payment">
        <CostLines
          lines={[
            ['Principal and interest', pricing.principalAndInterest],
            ['Property tax', pricing.propertyTax],
            ['Home insurance', pricing.homeInsurance],
            ['Mortgage insurance', pricing.mortgageInsurance],
            ['HOA dues', pricing.hoa],
          ]}
          total={pricing.monthlyPayment}
        />
      </CostCard>
      {dti === undefined ? (
        <BuyingProfileGateCard />
      ) : (
        <>
          {hasUpfrontCosts && (
            <CostCard title="Upfront costs">
              <CostLines
                lines={[
                  ['Down payment', downPayment],
                  ['Estimated closing costs', closingCosts],
                ]}
                total={downPayment === undefined || closingCosts === undefined ? undefined : downPayment + closingCosts}
              />
            </CostCard>
          )}
          <CostCard
            title="Affordability"
            action={<ButtonLink content="Edit income" size="small" onPress={openIncomeSheet} />}
          >
            <AffordabilityBar dti={dti} />
          </CostCard>
        </>
      )}
    </>
  );
}

interface Props {
  home: PropertyDetails;
  optimization: MortgageOptimization;
  onOptimizationChange: (optimization: MortgageOptimization) => void;
}

export function PricingSection({ home, optimization, onOptimizationChange }: Props) {
  const { open, ...sheet } = useZelkSheet();
  const availablePoints = useAvailablePoints();
  const { downPaymentPercent } = MORTGAGE_OPTIONS[optimization];
  const query = useGetPropertyPricingQuery({ propertyId: home.listingId, downPaymentPercent });
  const { pointsSavings, interestRate, monthlyPayment } = query.currentData ?? {};
  return (
    <>
      {/* Whoever chose a mortgage that can’t be priced can go back to the other one. */}
      <DetailsBlock onPress={open}>
        <Box flex={1}>
          <Strong.Xxs>{`30-year fixed${interestRate ? ` at ${interestRate.toFixed(3)}%` : ''}`}</Strong.Xxs>
          <Secondary.Xs>{`${downPaymentPercent}% down · Change mortgage`}</Secondary.Xs>
        </Box>
        <Caret />
      </DetailsBlock>
      <SpokenMessage
        id={optimization}
        text={monthlyPayment ? `Monthly payment: ${formatRoundedDollars(monthlyPayment)}` : undefined}
      />
      <QueryView query={query} errorTitle="We couldn’t price this home" loading={<LoadingRowGroup count={3} />}>
        {(pricing) => <Costs pricing={pricing} />}
      </QueryView>
      <MemberBenefitsCard
        title="Member benefits"
        displayType="list"
        isLoading={query.isLoading}
        content={getListingBenefits({ zelkPoints: home.zelkPoints, availablePoints, pointsSavings })}
      />
      <MortgageOptimizationSheet
        {...sheet}
        description="See what this home costs each way."
        preferences={{ mortgageOptimization: optimization }}
        onChange={({ mortgageOptimization }) => onOptimizationChange(mortgageOptimization ?? optimization)}
      />
    </>
  );
}
