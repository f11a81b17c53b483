import { type BnplProvider, PARTNER_NAMES } from '@core/features/payment-checkout/types';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ItemRow } from '@kit/screen/rows';
import { getOfferTitle } from '../providers';
import { PartnerLogo } from './PartnerLogo';

interface Props {
  /** In dollars. */
  rentAmount: number;
  /** Leads back to the choice of a method. */
  onPress: () => void;
}

const ReviewCard = ({ provider, rentAmount, onPress }: Props & { provider: BnplProvider }) => (
  <ItemRow
    leading={<PartnerLogo provider={provider} />}
    title={getOfferTitle(provider, rentAmount, 'review', toLocalDay(useToday()))}
    note={`Powered by ${PARTNER_NAMES[provider]}`}
    trailing={
      <ButtonIcon
        icon="caret-right-bold"
        treatment="ghost"
        color="harmony"
        size="small"
        accessibilityLabel="Change payment method"
        onPress={onPress}
      />
    }
    onPress={onPress}
  />
);

export const FlexSelectedReviewCard = (props: Props) => <ReviewCard provider="flex" {...props} />;
export const LivbleSelectedReviewCard = (props: Props) => <ReviewCard provider="livble" {...props} />;
export const AfterpaySelectedReviewCard = (props: Props) => <ReviewCard provider="afterpay" {...props} />;
