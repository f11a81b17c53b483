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

test('whoever has changed their name learns what to do, and a curly apostrophe is no other name', async () => {
  const post = jest.fn(async (..._: unknown[]) => ({ data: {} }));
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { PointsCredentialCatcherScreen }, { params: { recordId: 'p' } });
  fireEvent.change(screen.getByLabelText('Account number'), { target: { value: 'LM 204' } });
  const link = (lastName: string) => {
    fireEvent.change(screen.getByLabelText('Last name'), { target: { value: lastName } });
    fireEvent.click(screen.getByRole('button', { name: 'Link account' }));
  };
  link('Harlow');
  await screen.findByText(/If your name has changed, update it in both accounts first/);
  link('O’Neil ');
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(JSON.stringify(post.mock.calls)).toContain('"lastName":"O\'Neil"');
});
