import { renderScreen } from '@app/navigation/test-support';
import { getUserSuccess } from '@core/features/auth/actions';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import PersonalInformation from './PersonalInformation';

test('a phone number that was changed on the web site shows', async () => {
  const profile = { userId: 'ada', email: 'ada@zelk.test', phoneNumber: '+12125550100' };
  const get = async () => ({ data: { profile: { ...profile, phoneNumber: '+12125550199' } } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getUserSuccess({ response: { profile } as never }));
  renderScreen(store, { PersonalInformation });
  await screen.findByText(/555.0199/);
});
