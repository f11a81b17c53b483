import { displayMethod } from '@app/shared/wallet/method-display';
import { useObstacleNote } from '@app/shared/wallet/use-obstacle-note';
import { type MemberBenefit, MemberBenefitsCard } from '@app/teams/payments/parts/MemberBenefitsCard';
import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import {
  checkIsBankAccount,
  checkIsWalletCreditCard,
  checkIsZelkCreditCard,
  selectAlaskaCard,
} from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { ownValue } from '@core/services/utilities/own-value';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { View } from 'react-native';
import { ExclusiveCampaign } from '../../fees/parts/ExclusiveCampaign';
import { benefitsOf, usePaymentSelectorBenefits } from '../../payment-method/benefits';
import { useCmsCardBenefitsAtCheckoutMap } from '../../payment-method/use-card-benefits';
import { ExclusiveBenefitLine } from './ExclusiveBenefitLine';

interface Props {
  method?: WalletAccount;
  isLoading?: boolean;
  /** Opens the method selection. Without it the method is fixed. */
  onSelectMethod?: () => void;
  /** Called instead while the method can't be changed for a reason that the screen explains. */
  onDisabledPress?: () => void;
}

function benefitsTitleOf(method: WalletAccount) {
  if (checkIsZelkCreditCard(method)) return 'Zelk Card benefits';
  if (selectAlaskaCard(method)) return 'Alaska Airlines card benefits';
  return checkIsBankAccount(method) ? 'Bank account benefits' : 'Card benefits';
}

function MethodBenefits({ method }: { method: WalletAccount }) {
  const { benefits, isLoading } = usePaymentSelectorBenefits();
  const { isTierCard } = useIsTierCard(method);
  const { header, description } = benefitsOf(method, benefits, isTierCard);
  // Of all products at once, so that another card shows its own without waiting.
  const { benefits: ofProducts } = useCmsCardBenefitsAtCheckoutMap({ skip: checkIsBankAccount(method) });
  const ofCard = checkIsWalletCreditCard(method) ? ownValue(ofProducts, method.cardProduct)?.benefits : undefined;
  const details = (
    <>
      <Secondary.Sm>{description}</Secondary.Sm>
      {checkIsZelkCreditCard(method) && (
        <ExclusiveBenefitLine description="Only with your Zelk Card" isBenefitExclusive />
      )}
    </>
  );
  const content: MemberBenefit[] = [
    ...(header ? [{ iconName: 'zelk-coins-fill' as const, title: header, description: details }] : []),
    ...(ofCard ?? []).map(({ newIconName = 'check-circle-regular', title, description }) => ({
      iconName: newIconName,
      title,
      description: <Secondary.Sm>{description}</Secondary.Sm>,
    })),
  ];
  return <MemberBenefitsCard title={benefitsTitleOf(method)} content={content} isLoading={isLoading} />;
}

/** The chosen method and what it earns. */
export function PaymentMethodAccordion({ method, isLoading, onSelectMethod, onDisabledPress }: Props) {
  const obstacleNote = useObstacleNote(method);
  if (isLoading) return <LoadingRowGroup count={1} />;
  if (!method) return <Button content="Select payment method" behavior="fill" onPress={onSelectMethod} />;
  const { icon, title, kind } = displayMethod(method);
  return (
    <RowGroup title="Pay with">
      <View>
        <ItemRow
          icon={icon}
          title={title}
          note={obstacleNote ?? kind}
          trailing={onSelectMethod && <Caret />}
          onPress={onDisabledPress ?? onSelectMethod}
        />
        <ExclusiveCampaign method={method} />
      </View>
      <MethodBenefits method={method} />
    </RowGroup>
  );
}
