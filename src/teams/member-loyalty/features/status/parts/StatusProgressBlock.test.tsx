import type { SheetRecord } from '@core/services/content/records';
import { screen, within } from '@testing-library/react';
import { showToMember } from '../../../parts/test-support';
import StatusProgressBlock from './StatusProgressBlock';

test('the button with the rings has their numbers in its name, also on an iPhone', async () => {
  const data = {
    availablePoints: 500,
    currentTierName: 'Silver Tier',
    nextTierName: 'Gold Tier',
    tierPoints: 41_800,
    nextTierPointThreshold: 50_000,
    tierSpend: 4_930,
    nextTierSpendThreshold: 25_000,
  };
  showToMember(<StatusProgressBlock sheet={{ title: 'Your status' } as SheetRecord} />, {
    get: async () => ({ data }),
  });
  const button = await screen.findByRole('button', { name: /41,800.*Points earned.*\$4,930.*Card spend/ });
  // An iPhone would say a ring’s own name in place of the texts in it.
  expect(within(button).queryByRole('progressbar')).toBeNull();
});
