import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import { HipaaOptOutModal } from './HipaaOptOutModal';

test('a member can read the authorization that they have given', async () => {
  renderScreen(createAppStore({} as ThunkExtra), { MyPharmacy: <HipaaOptOutModal isOpen onClose={() => {}} /> });
  fireEvent.click(await screen.findByText('Read the HIPAA authorization'));
  screen.getByText(/I authorize Walgreens to share/);
});
