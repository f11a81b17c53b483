import { screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { MortgagePaymentBlock } from '../bill-pay/parts/kind-blocks';
import { AIPaymentBlock } from '../bill-pay-portal/parts/AIPaymentBlock';
import { VAccountPaymentBlock } from '../virtual-account/parts/VAccountPaymentBlock';

const LoanBlock = () => <MortgagePaymentBlock isLoading={false} />;

test.each<[string, ComponentType]>([
  ['/virtual-account', VAccountPaymentBlock],
  ['/bill-pay/connection', AIPaymentBlock],
  ['/unit/home/rpps-loans', LoanBlock],
])('a way to pay that the service has suspended says why: %s', async (path, block) => {
  const message = 'This is on hold while we review your account.';
  const home = { uuid: 'home', inNetwork: false };
  const answers = Object.defineProperty({ '/resident/unit': home }, path, {
    get() {
      throw { code: 'ON_HOLD', status: 403, message, humanReadableMessage: true };
    },
  });
  showPayment(createPaymentStore({ home, answers }), block);
  await screen.findByText(message);
});
