/*
 * Renders the notice with a fixed state for each case and compares its whole text, where an empty
 * string means that nothing is drawn.
 */
import { configureStore } from '@reduxjs/toolkit';
import { render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { UpdateAppToast } from './UpdateAppToast';

const recommendedAppVersion = {
  isAppBelowRecommendedVersion: true,
  updateMessage: 'Ready',
  updateButtonText: 'Get it',
};

test.each([
  ['a recommended update', {}, 'ReadyGet it'],
  ['the current version', { recommendedAppVersion: {} }, ''],
  ['a required update', { isAppBelowMinimumVersion: true }, ''],
  ['a blocking update screen', { isMandatoryUpdateShown: true }, ''],
])('the notice with %s', (_, change, text) => {
  // The spread is shallow: a change that names recommendedAppVersion replaces the whole object,
  // while the other changes leave the recommendation in place and show that they outrank it.
  const state = { appConfig: { recommendedAppVersion, ...change } };
  const { container } = render(
    <Provider store={configureStore({ reducer: () => state })}>
      <UpdateAppToast />
    </Provider>,
  );
  expect(container.textContent).toBe(text);
});
