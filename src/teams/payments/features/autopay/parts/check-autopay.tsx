import useAutopay from '@app/shared/home/use-autopay';
import { SummaryList } from '@app/teams/payments/parts/SummaryList';
import { isExpressMail } from '@core/features/bill-pay/check-details';
import { formatLandlordAddress } from '@core/features/residence/address';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { ownValue } from '@core/services/utilities/own-value';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { memo, type ReactNode, type Ref } from 'react';
import { useSelector } from 'react-redux';
import { useAutopayMethodDisplay } from '../use-autopay-method-display';
import { AutopaySettingsRow, AutopaySettingsSection, TitledBlock } from './settings-pieces';
import { UspsSvg } from './UspsSvg';

const USPS_MAIL = 'USPS_FIRST_CLASS';
const MAIL_TYPES: Record<string, string> = {
  [USPS_MAIL]: 'USPS First-Class',
  FEDEX_TWO_DAY: 'FedEx 2-day',
  FEDEX_OVERNIGHT: 'FedEx overnight',
};
const NOT_SET = 'Not set';

interface DetailRowProps {
  label: string;
  onPress?: () => void;
  accessibilityLabel?: string;
  children: ReactNode;
}

export const DetailRow = memo(function DetailRow({ label, onPress, accessibilityLabel, children }: DetailRowProps) {
  return (
    <Box flexDirection="row" alignItems="center" gap="between-sm">
      <Box flex={1} gap="between-3xs">
        <Body.Sm color="action/foreground/content/secondary">{label}</Body.Sm>
        {children}
      </Box>
      {onPress && (
        <ButtonIcon
          icon="caret-right-bold"
          treatment="ghost"
          color="secondary"
          size="medium"
          accessibilityLabel={accessibilityLabel ?? label}
          onPress={onPress}
          // The caret lines up with those of other rows.
          style={{ marginRight: -14 }}
        />
      )}
    </Box>
  );
});

/** Who the checks go to as saved: an edit that wasn't confirmed changes no check. */
export function CheckDetailBlock() {
  const { name, checkMemo, address } = useSelector(selectResidentUnit)?.landlord ?? {};
  const details = {
    'Payable to': name,
    Memo: checkMemo,
    'Mail to': address && formatLandlordAddress(address),
  };
  return (
    <SummaryList size="small">
      {Object.entries(details).map(([label, value]) => (
        <DetailRow key={label} label={label}>
          <Body.Md mask>{value || NOT_SET}</Body.Md>
        </DetailRow>
      ))}
    </SummaryList>
  );
}

export const UspsDeliveryRiskSheet = ({ ref, onClose }: { ref: Ref<SheetHandle>; onClose: () => void }) => (
  <SheetPartial ref={ref} accessibilityLabel="USPS delivery times can vary">
    <Box gap="between-lg">
      <UspsSvg aria-hidden />
      <Heading.Md>USPS delivery times can vary</Heading.Md>
      <Secondary.Md>
        USPS doesn’t guarantee a delivery date. Schedule your check well before it’s due. To send it by FedEx instead,
        press “Make a payment” on the Rent tab, and then the payee.
      </Secondary.Md>
      <Button content="Got it" size="large" behavior="fill" onPress={onClose} />
    </Box>
  </SheetPartial>
);

interface MailProps {
  checkMailType?: string;
}

/** Checks go by standard mail unless another kind was chosen. */
export function DeliveryMethodBlock({ checkMailType = USPS_MAIL }: MailProps) {
  const { ref, open, close } = useZelkSheet();
  return (
    <>
      <SummaryList size="small">
        <DetailRow
          label="Sent by"
          accessibilityLabel={checkMailType === USPS_MAIL ? 'About USPS delivery' : undefined}
          onPress={checkMailType === USPS_MAIL ? open : undefined}
        >
          <Body.Md>{ownValue(MAIL_TYPES, checkMailType) ?? 'Mail'}</Body.Md>
        </DetailRow>
      </SummaryList>
      <UspsDeliveryRiskSheet ref={ref} onClose={close} />
    </>
  );
}

export function PaymentMethodBlock({ checkMailType }: MailProps) {
  const method = useAutopayMethodDisplay(useAutopay().autopayConfig);
  return (
    <AutopaySettingsSection title="Payment method">
      <AutopaySettingsRow label="Pay with" value={method.title} />
      {isExpressMail(checkMailType) && (
        <AutopaySettingsRow label="Shipping" value="A FedEx fee applies to each check" />
      )}
    </AutopaySettingsSection>
  );
}

/** The settings of an autopay that pays the landlord by mailed check. */
export function CheckAutoPaySettingBlock() {
  const { autopayConfig } = useAutopay();
  const landlord = useSelector(selectResidentUnit)?.landlord;
  const checkMailType = autopayConfig?.checkMailType || landlord?.checkMailType;
  return (
    <Box gap="between-xl">
      <TitledBlock title="Check settings">
        <CheckDetailBlock />
      </TitledBlock>
      <TitledBlock title="Delivery method">
        <DeliveryMethodBlock checkMailType={checkMailType} />
      </TitledBlock>
      <PaymentMethodBlock checkMailType={checkMailType} />
    </Box>
  );
}
