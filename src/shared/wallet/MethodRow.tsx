import { isVerified } from '@core/features/wallet/bank-accounts';
import type { WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { maskLastFour } from '@core/services/format/account-number';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { fourDigitsToReadable } from '@kit/typography/readable-digits';
import { StyleSheet } from 'react-native';
import { CardBrandIcon, markedBrandOf } from './CardBrandIcon';

interface Props {
  method: WalletBankAccount | WalletCreditCard;
  isSelected: boolean;
  isDisabled: boolean;
  /** What paying with it costs or earns. */
  feeText?: string;
  isFeeQuiet?: boolean;
  /** Also called for a disabled method that has something to say for itself. */
  onPress?: () => void;
  onVerify?: () => void;
}

function describe(method: Props['method']) {
  if ('achAccount' in method) {
    return { name: method.name, lastFour: method.achAccount, brand: 'BANK', kind: 'bank account' };
  }
  const { alias, brand, cardNumberLastFour, isZelkCard } = method;
  return {
    name: alias || brand,
    lastFour: cardNumberLastFour,
    brand: isZelkCard ? 'ZELK' : markedBrandOf(method),
    kind: 'card',
  };
}

/** One method of the selector's sheet. */
export function MethodRow({ method, isSelected, isDisabled, feeText, isFeeQuiet, onPress, onVerify }: Props) {
  const { name, lastFour, brand, kind } = describe(method);
  const isUnverified = 'achAccount' in method && !isVerified(method);
  return (
    <Box>
      <Box style={[styles.row, isDisabled && styles.disabled]}>
        <Box aria-hidden flexDirection="row" alignItems="center" gap="between-md">
          <CardBrandIcon brand={brand} />
          <Box flex={1}>
            <Strong.Xs>{name}</Strong.Xs>
            <Secondary.Sm mode="mono">{maskLastFour(lastFour)}</Secondary.Sm>
          </Box>
          <Box style={styles.radio}>
            <Radio isSelected={isSelected} size="small" />
          </Box>
        </Box>
        {/* Over the texts, since its name says the digits one by one and they don't. */}
        <PressTarget
          role="radio"
          aria-checked={isSelected}
          aria-label={`${name}, ${kind}, ${fourDigitsToReadable(lastFour)}${isDisabled ? ', unavailable' : ''}`}
          isDisabled={!onPress}
          onPress={onPress}
          style={styles.target}
        />
      </Box>
      {isUnverified && onVerify && (
        <ButtonLink
          content="Verify"
          size="small"
          accessibilityLabel={`Verify ${name}`}
          onPress={onVerify}
          style={styles.under}
        />
      )}
      {feeText && (
        <Body.Sm color={isFeeQuiet ? SECONDARY_COLOR : 'validation/foreground/content/warning'} style={styles.under}>
          {feeText}
        </Body.Sm>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 60, justifyContent: 'center' },
  target: { ...StyleSheet.absoluteFill, borderRadius: 12 },
  disabled: { opacity: 0.5 },
  /** The mark stands at the edge; the room around it is for fingers. */
  radio: { marginRight: -14 },
  under: { marginLeft: 46, marginBottom: 8 },
});
