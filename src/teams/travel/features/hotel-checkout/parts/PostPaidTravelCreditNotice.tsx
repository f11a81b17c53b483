import { useContentQuery } from '@core/services/content/use-content-query';
import type { DollarAmount } from '@core/services/format/money';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { formatPostPaidTravelCreditNotice } from '@travel/hotels/payments';
import { POST_PAID_HOTEL_CREDIT_NOTICE_QUERY } from '../content';

interface Props {
  /** In US dollars. */
  creditAmount: DollarAmount;
  isZelkCard: boolean;
}

/** A credit doesn't lower what the property charges; it comes back to the card later. */
export function PostPaidTravelCreditNotice({ creditAmount, isZelkCard }: Props) {
  const { data } = useContentQuery(POST_PAID_HOTEL_CREDIT_NOTICE_QUERY, { useCache: true });
  if (creditAmount <= 0) return null;
  const template = data?.hotelsConfiguration?.postPaidHotelCreditNotice ?? undefined;
  return (
    <Box
      flexDirection="row"
      gap="between-md"
      p="padding-3xl"
      radius="radius-lg"
      bg="element/background/container"
      role="note"
    >
      <Icon token="dollar-coins-fill" size="content-sm" color={SECONDARY_COLOR} />
      <Box flex={1}>
        <Secondary.Sm>{formatPostPaidTravelCreditNotice(creditAmount, isZelkCard, template)}</Secondary.Sm>
      </Box>
    </Box>
  );
}
