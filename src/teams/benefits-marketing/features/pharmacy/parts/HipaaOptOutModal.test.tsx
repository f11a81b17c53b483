import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { HipaaOptOutModal } from './HipaaOptOutModal';

test('a member can read the authorization that they have given', async () => {
  render(
    <Provider store={createAppStore({} as ThunkExtra)}>
      <HipaaOptOutModal isOpen onClose={() => {}} />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Read the HIPAA authorization'));
  screen.getByText(/I authorize Walgreens to share/);
});
