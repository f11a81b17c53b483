import { displayMethod } from '@app/teams/payments/parts/method-display';
import type { WalletAccount } from '@core/features/wallet/types';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow } from '@kit/screen/rows';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { benefitsOf, usePaymentSelectorBenefits } from '../../payment-method/benefits';
import { ExclusiveBenefitLine } from './ExclusiveBenefitLine';

interface Props {
  method?: WalletAccount;
  isLoading?: boolean;
  /** Opens the method selection. Without it the method is fixed. */
  onSelectMethod?: () => void;
  /** Called instead while the method can't be changed for a reason that the screen explains. */
  onDisabledPress?: () => void;
}

/** The chosen method and what it earns. */
export function PaymentMethodAccordion({ method, isLoading, onSelectMethod, onDisabledPress }: Props) {
  const { benefits } = usePaymentSelectorBenefits();
  if (isLoading) return <LoadingRowGroup count={1} />;
  if (!method) return <Button content="Select payment method" behavior="fill" onPress={onSelectMethod} />;
  const { icon, title, kind } = displayMethod(method);
  const { header } = benefitsOf(method, benefits);
  return (
    <Box bg="element/background/container" radius="radius-xs" px="padding-3xl">
      <ItemRow
        icon={icon}
        title={title}
        note={kind}
        trailing={onSelectMethod && <Icon token="caret-down-regular" size="content-md" color={SECONDARY_COLOR} />}
        onPress={onDisabledPress ?? onSelectMethod}
      />
      {/* TODO(bill-pay): show `MemberBenefitsCard` in its accordion form in place of this line. */}
      {header ? (
        <Box pb="padding-xl">
          <ExclusiveBenefitLine description={header} isBenefitExclusive={'isZelkCard' in method && method.isZelkCard} />
        </Box>
      ) : null}
    </Box>
  );
}
