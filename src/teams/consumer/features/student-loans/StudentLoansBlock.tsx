import { useGetLiabilitiesQuery } from '@core/features/liabilities/requests';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { LiabilityItem } from './LiabilityItem';

/** The member's student loans in the wallet. Whoever has none sees nothing of it. */
export function StudentLoansBlock() {
  const { data } = useGetLiabilitiesQuery({ types: ['student_loans'] });
  if (!data?.accounts.length) return null;
  return (
    <Box gap="between-md" testID="student-loans">
      <SectionHeading title="Student loans" />
      {data.accounts.map((liability) => (
        <LiabilityItem key={liability.accountId} liability={liability} />
      ))}
    </Box>
  );
}
