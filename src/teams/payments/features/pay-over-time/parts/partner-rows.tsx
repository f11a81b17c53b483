import type { BnplProvider } from '@core/features/payment-checkout/types';
import { Radio } from '@kit/controls/selection/Radio';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { ItemRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { getOfferTitle, PARTNER_NAMES } from '../providers';

export const PARTNER_ICONS: Record<BnplProvider, IconToken> = {
  flex: 'pie-chart-50-regular',
  livble: 'calendar-check-regular',
  afterpay: 'coin-dollar-regular',
};

const LANDLORD_PAID: [IconToken, string] = ['house-dollar-coin-fill', 'Your landlord gets paid in full today'];

const TERMS: Record<BnplProvider, { benefits: [IconToken, string][]; notice: string }> = {
  flex: {
    benefits: [['pie-chart-50-regular', 'Pay part now and the rest later this month'], LANDLORD_PAID],
    notice: 'Eligibility and terms subject to approval. Flex shows any fees before you confirm.',
  },
  livble: {
    benefits: [['pie-chart-50-regular', 'Split into 2, 3, or 4 payments'], LANDLORD_PAID],
    notice: '*1st payment amount may vary based on your financial profile. Eligibility and terms subject to approval.',
  },
  afterpay: {
    benefits: [['seal-check-fill', 'No fees when you pay on time'], LANDLORD_PAID],
    notice: '*Eligibility and terms subject to approval. Late fees may apply.',
  },
};

export function PartnerBenefits({ provider }: { provider: BnplProvider }) {
  const { benefits, notice } = TERMS[provider];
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
      icon={PARTNER_ICONS[provider]}
      title={getOfferTitle(provider, rentAmount, 'selector')}
      note={`Powered by ${PARTNER_NAMES[provider]}`}
      trailing={<Radio isSelected={isSelected} />}
      onPress={onPress}
    />
    {isSelected && (
      <View style={styles.chin}>
        <PartnerBenefits provider={provider} />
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
