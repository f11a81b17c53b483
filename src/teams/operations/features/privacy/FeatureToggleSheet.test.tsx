import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { userAgreementApi } from '@core/features/user-agreement/requests';
import { act, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { FeatureToggleSheet } from './parts/FeatureToggleSheet';
import { PrivacyBlock } from './parts/PrivacyBlock';
import type { PrivacyFeature } from './use-privacy-features';

const { disableFeature } = userAgreementApi.endpoints;

const PRESSED: PrivacyFeature = { key: 'CREDIT_EDUCATION', title: 'Credit education', isOn: false };
const LOADED = { ...PRESSED, isOn: true, enableDisclaimers: 'You allow us to get your score.' };

function Sheet() {
  const [feature, setFeature] = useState(PRESSED);
  return (
    <>
      <button type="button" onClick={() => setFeature(LOADED)}>
        Load
      </button>
      <FeatureToggleSheet feature={feature} change={async () => {}} onClosed={() => {}} />
    </>
  );
}

test('a member who was faster than the texts of a feature still reads what the change means', async () => {
  renderScreen(createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra), { Sheet });
  await screen.findByText('Turn on Credit education?');
  fireEvent.click(screen.getByText('Load'));
  await screen.findByText(LOADED.enableDisclaimers);
  screen.getByText('Turn on Credit education?');
});

test('a browser’s screen reader goes on from what a change means, not from the button that asks for it', async () => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, {
    Sheet: <FeatureToggleSheet feature={LOADED} explainsFirst change={async () => {}} onClosed={() => {}} />,
  });
  const turnOff = await screen.findByRole('button', { name: 'Turn off' });
  act(() => turnOff.focus());
  fireEvent.click(turnOff);
  await screen.findByText('Turn off Credit education?');
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Turn off Credit education?');
});

test('the settings stay beside the error as the member left them when reading them again fails', async () => {
  const get = jest.fn().mockResolvedValue({ data: {} });
  const fetcher = { get, delete: async () => ({}) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { PrivacyBlock });
  await screen.findByText('On');
  get.mockRejectedValue(new Error('offline'));
  await act(() => store.dispatch(disableFeature.initiate({ featureId: 'CREDIT_EDUCATION' })));
  await screen.findByText('We couldn’t load your privacy settings');
  screen.getByText('Credit education');
  expect(screen.queryByText('On')).toBeNull();
});
