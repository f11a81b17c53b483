import type { WalletAccount } from '@core/features/wallet/types';
import { fireEvent, render, screen } from '@testing-library/react';
import { PaymentMethodAccordion } from './PaymentMethodAccordion';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({ loading: false }) }));

test.each([
  [
    { name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' },
    'Bank account benefits',
    /from a bank account/,
  ],
  [
    {
      alias: 'Zelk Card',
      cardNumberLastFour: '0087',
      issuer: 'cardless',
      isZelkCard: true,
      cardProduct: 'ZELK_MC_CARDLESS_SAPREL',
    },
    'Zelk Card benefits',
    /Only with your Zelk Card/,
  ],
])('the benefits of %j open in place', (method, title, detail) => {
  render(<PaymentMethodAccordion method={{ id: 1, ...method } as WalletAccount} />);
  screen.getByText(title);
  expect(screen.queryByText(detail)).toBeNull();
  fireEvent.click(screen.getByText(/Zelk Points$/));
  screen.getByText(detail);
});
