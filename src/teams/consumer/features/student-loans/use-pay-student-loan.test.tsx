/*
 * Checks that a loan shows its redemption as under way right after an accepted payment, even when
 * the list can't be fetched again.
 */
import { type LiabilityAccount, useGetLiabilitiesQuery } from '@core/features/liabilities/requests';
import { fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import { LiabilitiesList } from './LiabilitiesList';
import { STUDENT_LOAN_TYPES } from './rules';
import { usePayStudentLoan } from './use-pay-student-loan';

// A fixed price of $50 and a recheck without objections leave the loan itself as the only thing
// that could stop the payment.
jest.mock('@core/features/points-to-cash/use-points-redemption', () => ({
  usePointsRedemption: () => ({ dollars: 50, recheck: async () => undefined }),
}));

const LOAN: LiabilityAccount = { accountId: '1', name: 'Brightpath', balanceCents: 900_00, paymentsSupported: true };

function Loans() {
  const { currentData } = useGetLiabilitiesQuery({ types: STUDENT_LOAN_TYPES });
  return <LiabilitiesList types={STUDENT_LOAN_TYPES} liabilities={currentData?.accounts ?? []} />;
}

function Payment() {
  const { pay } = usePayStudentLoan(LOAN, 5000, 5000);
  return (
    <>
      <Loans />
      <button type="button" aria-label="Pay" onClick={pay} />
    </>
  );
}

// The list has to get its message from the answer to the payment: posting makes each later get
// fail, so no refetch can bring it. The success route shows the same list, which keeps it visible
// after the payment screen is replaced.
test('a loan that was just paid takes no other payment, though the connection is lost right after', async () => {
  const get = jest.fn().mockResolvedValue({ data: { accounts: [LOAN] } });
  const post = async () => {
    get.mockRejectedValue({ code: 'ERR_NETWORK' });
    return { data: { paymentAmount: 50 } };
  };
  showCardScreen(Payment, { get, post }, {}, { PayStudentLoanSuccess: Loans });
  await screen.findByText('Brightpath');
  fireEvent.click(screen.getByRole('button', { name: 'Pay' }));
  await screen.findByText(/Good news! Your \$50\.00 redemption/);
});
