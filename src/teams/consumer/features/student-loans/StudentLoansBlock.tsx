import { useGetLiabilitiesQuery } from '@core/features/liabilities/requests';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { LiabilityItem } from './LiabilityItem';
import { LoanPaymentNotice } from './LoanPaymentNotice';
import { STUDENT_LOAN_TYPES } from './rules';

/** The member's student loans in the wallet. Whoever has none sees nothing of it. */
export function StudentLoansBlock() {
  const { data } = useGetLiabilitiesQuery({ types: STUDENT_LOAN_TYPES });
  if (!data?.accounts.length) return null;
  return (
    <Box gap="between-md" testID="student-loans">
      <SectionHeading title="Student loans" />
      <LoanPaymentNotice />
      {data.accounts.map((liability) => (
        <LiabilityItem key={liability.accountId} liability={liability} />
      ))}
    </Box>
  );
}
