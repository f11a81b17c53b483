import { initialStatusLevels } from '@core/features/loyalty/status-levels';
import { ContentClient } from '@core/services/content/content-client';
import { fireEvent, screen } from '@testing-library/react';
import { showToMember } from '../../../parts/test-support';
import { MemberBenefits } from './MemberBenefits';

test('a member whose benefits couldn’t be loaded can ask for them again', async () => {
  const content = jest.spyOn(ContentClient.prototype, 'request');
  content.mockResolvedValue({ error: { fetchError: { name: 'TypeError', message: 'offline' } } });
  const get = async () => ({ data: { availablePoints: 500, currentTierName: 'Blue Tier' } });
  showToMember(<MemberBenefits />, { get });
  await screen.findByText('We couldn’t load your benefits');

  const benefits = [{ id: 'rent', benefitName: 'Points on rent' }];
  content.mockResolvedValue({
    data: { allStatusLevels: initialStatusLevels.map((level) => ({ ...level, benefits })) },
  });
  fireEvent.click(screen.getByText('Try again'));
  await screen.findByText('Points on rent');
});
