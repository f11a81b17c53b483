import { findShippingFee } from '@core/features/bill-pay/check-details';
import { useGetCheckShippingFeeScheduleQuery } from '@core/features/payment/requests';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Icon } from '@kit/icons/Icon';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { MailItem, MailItemContainer, MailItemSubtext, MailTextContainer } from '../../pay-by-check/parts/check-pieces';
import { MAIL_OPTIONS } from '../rules';

const describeShippingFee = (dollars: number) => (dollars > 0 ? toCurrencyString(dollars) : 'Free');

export function DeliveryOptions({ selected, onSelect }: { selected: string; onSelect: (mailType: string) => void }) {
  const fees = useGetCheckShippingFeeScheduleQuery();
  return (
    <Box gap="between-sm">
      <SectionHeading title="Delivery method" />
      <QueryView query={fees} errorTitle="We couldn’t load the delivery options">
        {(schedule) => (
          <Box role="radiogroup" aria-label="Delivery method" gap="between-sm">
            {MAIL_OPTIONS.map(({ mailType, name, arrival }) => {
              const fee = findShippingFee(schedule, mailType);
              if (fee === undefined) return null;
              const isSelected = mailType === selected;
              return (
                <MailItem key={mailType} isSelected={isSelected} onPress={() => onSelect(mailType)}>
                  <MailItemContainer>
                    <Icon token={isSelected ? 'check-circle-fill' : 'circle-regular'} size="content-sm" />
                    <MailTextContainer>
                      <Strong.Xxs>{name}</Strong.Xxs>
                      <MailItemSubtext>{arrival}</MailItemSubtext>
                    </MailTextContainer>
                    <Strong.Xxs tabular>{describeShippingFee(fee)}</Strong.Xxs>
                  </MailItemContainer>
                </MailItem>
              );
            })}
          </Box>
        )}
      </QueryView>
    </Box>
  );
}
