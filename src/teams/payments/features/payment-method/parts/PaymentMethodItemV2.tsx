import { useZelkCardObstacle } from '@app/shared/wallet/delinquency';
import { displayMethod } from '@app/shared/wallet/method-display';
import { VerifyLink } from '@app/shared/wallet/VerifyLink';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow } from '@kit/screen/rows';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { PaymentMethodBenefitsV2 } from './PaymentMethodBenefitsV2';
import { ZelkCardNoPointsChin } from './ZelkCardNoPointsChin';

interface Props {
  account: WalletAccount;
  /** "No fee", "$3.00 fee" */
  fee: string;
  isSelected: boolean;
  isDisabled?: boolean;
  disabledMessage?: string;
  onPress: () => void;
  /** This payment earns nothing, whatever it is made with. */
  isWithoutPoints?: boolean;
  infoBanner?: ReactNode;
  /** Explains why the row is disabled. */
  infoElement?: ReactNode;
}

function Chin({
  account,
  isSelected,
  isWithoutPoints,
  infoBanner,
}: Pick<Props, 'account' | 'isSelected' | 'isWithoutPoints' | 'infoBanner'>) {
  if (!isSelected) return null;
  if (!isWithoutPoints)
    return <PaymentMethodBenefitsV2 account={account} name={displayMethod(account).title} infoBanner={infoBanner} />;
  return selectZelkV2Card(account) && <ZelkCardNoPointsChin isSelected infoBanner={infoBanner} />;
}

/** An account of the wallet as a way to pay. */
export function PaymentMethodItemV2({
  account,
  fee,
  isSelected,
  isDisabled = false,
  disabledMessage,
  onPress,
  infoElement,
  ...chin
}: Props) {
  const { icon, title } = displayMethod(account);
  // Below the chosen card, a banner says it.
  const cardObstacle = useZelkCardObstacle(isSelected ? undefined : account);
  return (
    <View>
      <ItemRow
        icon={icon}
        title={title}
        note={isDisabled ? disabledMessage : (cardObstacle?.note ?? fee)}
        isDisabled={isDisabled}
        trailing={<Radio isSelected={isSelected} isDisabled={isDisabled} />}
        onPress={onPress}
      />
      <VerifyLink account={account} />
      {infoElement}
      <Chin account={account} isSelected={isSelected} {...chin} />
    </View>
  );
}
