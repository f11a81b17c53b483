/*
 * Runs `useLeaveLinking` in a real navigation stack to check that leaving waits while another
 * screen covers the form.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act } from '@testing-library/react';
import { useLeaveLinking } from './use-go-to-wallet';

/**
 * Set on each render of `LinkingForm`, so the test can call what the hook returned from outside
 * the component.
 */
let leave: () => void;

function LinkingForm() {
  leave = useLeaveLinking(2);
  return null;
}

test('linking that ends beneath another screen is left on the way back from there', () => {
  const screens = { ReimbursementClaim: null, HealthcareProviderSearch: null, Form: LinkingForm, AddHsaFsaCard: null };
  const routes = ['ReimbursementClaim', 'HealthcareProviderSearch', 'Form'].map((name) => ({ name }));
  renderScreen(createAppStore({} as ThunkExtra), screens, { routes });
  const shown = () => navigationRef.getCurrentRoute()?.name;
  act(() => navigationRef.dispatch(StackActions.push('AddHsaFsaCard')));
  act(() => leave());
  expect(shown()).toBe('AddHsaFsaCard');
  // Back on the form the index is 2, so `routes[2 - 2]` is `ReimbursementClaim` and `pop(2)` lands
  // there.
  act(() => navigationRef.goBack());
  expect(shown()).toBe('ReimbursementClaim');
});
