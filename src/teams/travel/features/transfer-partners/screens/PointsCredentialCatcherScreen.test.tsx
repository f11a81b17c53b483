import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import PointsCredentialCatcherScreen from './PointsCredentialCatcherScreen';

const mockPartner = { id: 'p', lpid: '1', name: 'Lumen', shortName: 'Lumen' };
jest.mock('../parts/PartnerLoader', () => ({
  PartnerLoader: ({ children }: { children: (partner: object) => ReactNode }) => children(mockPartner),
}));
jest.mock('@core/features/user/use-user', () => ({ useUser: () => ({ firstName: 'Nora', lastName: "O'Neil" }) }));

test('a partner is asked for a name without the curly apostrophe that an iPhone types', async () => {
  const post = jest.fn(async (..._: unknown[]) => ({ data: {} }));
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { PointsCredentialCatcherScreen }, { params: { recordId: 'p' } });
  fireEvent.change(screen.getByLabelText('Account number'), { target: { value: 'LM 204' } });
  fireEvent.change(screen.getByLabelText('Last name'), { target: { value: 'O’Neil ' } });
  fireEvent.click(screen.getByRole('button', { name: 'Link account' }));
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(JSON.stringify(post.mock.calls)).toContain('"lastName":"O\'Neil"');
});
