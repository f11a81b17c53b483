import { type BnplProvider, PARTNER_NAMES } from '@core/features/payment-checkout/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Radio } from '@kit/controls/selection/Radio';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { ItemRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { selectIsFlexEligibilityLoading } from '../eligibility';
import { getOfferTitle } from '../providers';
import { useGetFlexAccountQuery } from '../requests';
import { PartnerLogo } from './PartnerLogo';

interface Terms {
  benefits: [IconToken, string][];
  notice: string;
}

const LANDLORD_PAID: [IconToken, string] = ['house-dollar-coin-fill', 'Your landlord gets paid in full today'];

const TERMS: Record<'livble' | 'afterpay', Terms> = {
  livble: {
    benefits: [['pie-chart-50-regular', 'Split into 2, 3, or 4 payments'], LANDLORD_PAID],
    notice: '*1st payment amount may vary based on your financial profile. Eligibility and terms subject to approval.',
  },
  afterpay: {
    benefits: [['seal-check-fill', 'No fees when you pay on time'], LANDLORD_PAID],
    notice: '*Eligibility and terms subject to approval. Late fees may apply.',
  },
};

function BenefitLines({ benefits, notice }: Terms) {
  return (
    <View style={styles.benefits}>
      {benefits.map(([icon, text]) => (
        <Row key={text} style={styles.benefit}>
          <Icon token={icon} size="content-xs" color="visual/accent/accent-primary" />
          <Label.Sm style={styles.text}>{text}</Label.Sm>
        </Row>
      ))}
      <Secondary.Xs>{notice}</Secondary.Xs>
    </View>
  );
}

interface FlexBenefitsProps {
  isCurrentPricingModel: boolean;
  isLoading: boolean;
  /** In dollars. */
  rentAmount: number;
}

export function FlexBenefitsChin({ isCurrentPricingModel, isLoading, rentAmount }: FlexBenefitsProps) {
  if (isLoading) {
    return (
      <View style={styles.benefits}>
        <Skeleton width={160} height={20} borderRadius={8} />
        <Skeleton width={160} height={20} borderRadius={8} />
      </View>
    );
  }
  if (isCurrentPricingModel) {
    return (
      <BenefitLines
        benefits={[['pie-chart-50-regular', 'Pay part now and the rest in 2 weeks'], LANDLORD_PAID]}
        notice="Eligibility and terms subject to approval. Flex shows any fees before you confirm."
      />
    );
  }
  const split: Terms['benefits'] =
    rentAmount > 0 ? [['pie-chart-50-regular', `2 payments of about ${toCurrencyString(rentAmount / 2)}`]] : [];
  return (
    <BenefitLines
      benefits={[...split, LANDLORD_PAID, ['coin-dollar-fill', 'Requires a monthly Flex membership']]}
      notice="Eligibility and terms subject to approval. Membership and payment fees apply."
    />
  );
}

function FlexBenefits({ rentAmount }: { rentAmount: number }) {
  const { data } = useGetFlexAccountQuery();
  const isLoading = useSelector(selectIsFlexEligibilityLoading);
  return (
    <FlexBenefitsChin
      isCurrentPricingModel={data?.pricingModel !== 'MEMBERSHIP'}
      isLoading={isLoading}
      rentAmount={rentAmount}
    />
  );
}

export const PartnerBenefits = ({ provider, rentAmount }: { provider: BnplProvider; rentAmount: number }) =>
  provider === 'flex' ? <FlexBenefits rentAmount={rentAmount} /> : <BenefitLines {...TERMS[provider]} />;

interface Props {
  provider: BnplProvider;
  /** In dollars. */
  rentAmount: number;
  isSelected: boolean;
  onPress: () => void;
}

/** A partner as a way to pay; its terms unfold when it is chosen. */
export const BnplPaymentItemV2 = ({ provider, rentAmount, isSelected, onPress }: Props) => (
  <View>
    <ItemRow
      leading={<PartnerLogo provider={provider} />}
      title={getOfferTitle(provider, rentAmount, 'selector', toLocalDay(useToday()))}
      note={`Powered by ${PARTNER_NAMES[provider]}`}
      trailing={<Radio isSelected={isSelected} />}
      onPress={onPress}
    />
    {isSelected && (
      <View style={styles.chin}>
        <PartnerBenefits provider={provider} rentAmount={rentAmount} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  chin: { paddingLeft: 52, paddingBottom: 12 },
  benefits: { gap: 8 },
  benefit: { gap: 8 },
  text: { flex: 1 },
});
