import { renderScreen } from '@app/navigation/test-support';
import { useGetClosureSummaryQuery } from '@core/features/account/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import ConfirmAccountClosure from './screens/ConfirmAccountClosure';

const BesideBenefits = ({ children }: { children: ReactNode }) => (
  <>
    <p>{useGetClosureSummaryQuery().data?.declinedBenefits.length} benefits</p>
    {children}
  </>
);

test('what has stopped with the account isn’t shown as still on', async () => {
  let declinedBenefits = [{ id: '1', benefit: { ctaText: '$75 flight credit', title: 'Expires Mar 3' } }];
  const get = async () => ({ data: { statusBenefits: [], declinedBenefits } });
  const post = async () => {
    declinedBenefits = [];
    return { data: {} };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(
    store,
    { ConfirmAccountClosure, HomeTabs: null, AccountClosureSubmitted: null },
    { wrapper: BesideBenefits },
  );
  await screen.findByText('1 benefits');
  fireEvent.click(screen.getByText(/I understand/));
  fireEvent.click(screen.getByText('Close my account'));
  await screen.findByText('0 benefits');
});
