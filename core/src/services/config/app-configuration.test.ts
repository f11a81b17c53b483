import build from '../../../../app.config';
import { appConfiguration } from './app-configuration';
import { ALL_SHIPPING_STATES } from './app-constants';

/** An update reaches only apps of its runtime version, and the launcher starts the app by its name. */
test('the build and the app say the same of the app', () => {
  const { name, slug, runtimeVersion } = appConfiguration;
  expect({ name, slug, runtimeVersion }).toEqual({
    name: build.name,
    slug: build.slug,
    runtimeVersion: build.runtimeVersion,
  });
});

test('all states and the capital are there, each once', () => {
  expect(new Set(ALL_SHIPPING_STATES).size).toBe(51);
  expect(ALL_SHIPPING_STATES).toHaveLength(51);
});
