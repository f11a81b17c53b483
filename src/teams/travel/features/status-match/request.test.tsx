import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import StatusMatchFormScreen from './screens/StatusMatchFormScreen';

const mockPartner = { id: 'p', lpid: '1', shortName: 'Lumen' };
const mockOption = { lpId: '1', partnerTier: 'Gold', configID: 7 };
jest.mock('../transfer-partners/parts/PartnerLoader', () => ({
  PartnerLoader: ({ children }: { children: (partner: object) => ReactNode }) => children(mockPartner),
}));
jest.mock('../transfer-partners/parts/PartnerAccount', () => ({ PartnerAccount: () => null }));
const mockUseMatch = jest.fn<object, []>(() => ({
  programs: {},
  nextStep: 'activate',
  option: mockOption,
  variant: { statusMatchName: 'Lumen Gold' },
}));
jest.mock('./use-status-match', () => ({ useStatusMatch: () => mockUseMatch() }));
jest.mock('@kit/controls/buttons/SwipableButton', () => ({
  SwipableButton: ({ onSwipe }: { onSwipe: (complete: () => void) => void }) => (
    <button type="button" onClick={() => onSwipe(() => {})}>
      Swipe
    </button>
  ),
}));

test('whoever leaves while a match is requested sees its confirmation when they are back', async () => {
  const post = async () => ({ data: { status: 'REQUESTED' } });
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(
    store,
    { StatusMatchForm: StatusMatchFormScreen, Other: null, StatusMatchSuccess: null },
    { params: { recordId: 'p' } },
  );
  fireEvent.click(screen.getByText('I agree to the status match terms'));
  await act(async () => {
    fireEvent.click(screen.getByText('Swipe'));
    navigationRef.dispatch(StackActions.push('Other'));
  });
  expect(navigationRef.getCurrentRoute()?.name).toBe('Other');
  await act(async () => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe('StatusMatchSuccess');
});

test('a match whose description can’t be loaded isn’t called unavailable', async () => {
  const programs = { isError: true, error: {}, refetch: jest.fn() };
  mockUseMatch.mockReturnValue({ programs, nextStep: 'activate', option: mockOption });
  const store = createAppStore({ handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { StatusMatchForm: StatusMatchFormScreen }, { params: { recordId: 'p' } });
  await act(async () => void fireEvent.click(screen.getByText('Try again')));
  expect(programs.refetch).toHaveBeenCalled();
  expect(screen.queryByText('Benefit unavailable')).toBeNull();
});
