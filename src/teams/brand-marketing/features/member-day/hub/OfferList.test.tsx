import type { CategoryFilters } from '@core/features/categories/types';
import type { VelloraOfferRecord } from '@core/features/member-day/types';
import type { QueryResult } from '@kit/screen/QueryView';
import { fireEvent, render, screen } from '@testing-library/react';
import { OfferList } from './OfferList';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));
jest.mock('@app/shared/listing-filters/FilterSheet', () => ({
  __esModule: true,
  default: ({ onApply }: { onApply: (filters: CategoryFilters) => void }) => (
    <button type="button" onClick={() => onApply({ campaignCategory: ['dining'], campaignIds: ['soup'] })}>
      Only dining
    </button>
  ),
}));

test('no offers are announced as missing while the drops show them all', () => {
  const query = { currentData: [{ id: 'mug', title: 'mug', isDrop: true }] } as unknown as QueryResult<
    VelloraOfferRecord[]
  >;
  const { container, rerender } = render(<OfferList query={query} hasDrops />);
  expect(container.textContent).toBe('');
  rerender(<OfferList query={query} hasDrops={false} />);
  expect(screen.getByText('mug')).toBeTruthy();
});

const list = (...offers: [id: string, category: string][]) => {
  const currentData = offers.map(([id, key]) => ({ id, title: id, category: { key, name: key } }));
  return <OfferList query={{ currentData } as unknown as QueryResult<VelloraOfferRecord[]>} hasDrops={false} />;
};

test('a member’s filter stays for the next month’s offers, unless it would leave none', async () => {
  const { rerender } = render(list(['soup', 'dining'], ['yoga', 'fitness']));
  fireEvent.click(screen.getByLabelText('Filter button'));
  fireEvent.click(await screen.findByText('Only dining'));
  expect(screen.queryByText('yoga')).toBeNull();
  rerender(list(['salad', 'dining'], ['rowing', 'fitness']));
  expect(screen.getByText('salad')).toBeTruthy();
  expect(screen.queryByText('rowing')).toBeNull();
  rerender(list(['hiking', 'fitness']));
  expect(screen.getByText('hiking')).toBeTruthy();
});
