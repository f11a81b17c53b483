import type { LeaseOption, PropertyFee } from '@core/features/lease-management/types';
import { fireEvent, render, screen } from '@testing-library/react';
import { MonthlyCost } from './PropertyFeeCalculator';

test('the first month holds the required one-time fees, and the monthly total doesn’t', () => {
  const fees = [
    { feeId: 'admin', name: 'Admin fee', amount: '150', frequencyCode: 'once', isRequired: true },
    { feeId: 'key', name: 'Key', amount: '25', frequencyCode: 'once', isRequired: false },
  ] as PropertyFee[];
  const option = { monthlyRentCents: 2000_00, totalRentWithFeesCents: 2000_00 } as LeaseOption;
  const { rerender } = render(<MonthlyCost fees={fees} option={option} />);
  expect(document.body.textContent).toMatch(/Monthly total\$2,000.*First month\$2,150/);
  fireEvent.click(screen.getByLabelText('Add Key'));
  expect(document.body.textContent).toMatch(/Monthly total\$2,000.*First month\$2,175/);

  // The property adds one while the member reads. Their extras stay.
  const added = { feeId: 'move', name: 'Move-in fee', amount: '100', frequencyCode: 'once', isRequired: true };
  rerender(<MonthlyCost fees={[added, ...fees]} option={option} />);
  expect(document.body.textContent).toMatch(/First month\$2,275/);
});
