import type { LiabilityAccount } from '@core/features/liabilities/requests';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { usePointsToCash } from '@core/features/points-to-cash/use-points-to-cash';
import { toCurrency } from '@core/services/format/shared-formatters';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Amount } from '@kit/typography/Amount';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { LiabilityItem } from './LiabilityItem';

const isStudentLoans = (types: string[]) => types.length === 1 && types[0] === 'student_loans';

/** What the member's whole balance would pay off. */
export function LiabilitiesAmountDisplay({ types }: { types: string[] }) {
  const { availableCredit, isLoading } = usePointsToCash({
    useCase: ConvertPointsUseCase.STUDENT_LOAN,
    skipQueryForZeroPoints: true,
  });
  const { loyaltyUser, loadingLoyaltyUser } = useLoyaltyUser();
  if (isLoading || loadingLoyaltyUser) return <Box style={styles.display} />;
  // Without an answer the credit is 0, which is true only for a member without points.
  const isUnknown = availableCredit === 0 && loyaltyUser?.availablePoints !== 0;
  if (isUnknown) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'home' }}>
      <Box bg="action/background/context-container" radius="radius-xl" style={styles.display}>
        <Body.Md style={styles.centered}>Use points to pay up to</Body.Md>
        <Amount>{toCurrency(availableCredit, { round: true, roundDown: true })}</Amount>
        <Body.Md style={styles.centered}>of {isStudentLoans(types) ? 'student loans' : 'your loan'}</Body.Md>
      </Box>
    </ThemeProvider>
  );
}

interface Props {
  types: string[];
  liabilities: LiabilityAccount[];
  onPress?: (liability: LiabilityAccount) => void;
}

export const LiabilitiesList = ({ types, liabilities, onPress }: Props) => (
  <Box gap="between-md">
    {liabilities.length > 0 && (
      <Secondary.Sm>
        Based on your financial profile, we found the following {isStudentLoans(types) ? 'student loans' : 'loans'}:
      </Secondary.Sm>
    )}
    {liabilities.map((liability) => (
      <LiabilityItem key={liability.accountId} liability={liability} onPress={onPress} />
    ))}
  </Box>
);

const styles = StyleSheet.create({
  display: { minHeight: 156, alignItems: 'center', justifyContent: 'center' },
  centered: { textAlign: 'center' },
});
