const load = (settings: Record<string, string>) => {
  const before = { ...process.env };
  Object.assign(process.env, settings);
  let loaded: typeof import('./environment') | undefined;
  jest.isolateModules(() => {
    loaded = require('./environment');
  });
  const { getZelkEnv, getEnvironmentName, lowerEnvironment, getIsPreviewBranchRedirect } =
    loaded as never as NonNullable<typeof loaded>;
  const facts = [
    getZelkEnv(),
    getEnvironmentName(),
    lowerEnvironment(['test screen']).length,
    getIsPreviewBranchRedirect('a-branch.preview.test'),
  ];
  process.env = before;
  return facts;
};

test.each([
  [{}, ['staging', 'unknown', 1, false]],
  [{ EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT: 'production' }, ['prod', 'production', 0, false]],
  [
    { EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT: 'production', EXPO_PUBLIC_PREVIEW_DOMAIN: '.preview.test' },
    ['prod', 'production', 0, false],
  ],
  [{ EXPO_PUBLIC_ENVIRONMENT: 'development', EXPO_PUBLIC_IS_DEVELOPMENT: 'true' }, ['dev', 'development', 1, false]],
  [{ EXPO_PUBLIC_IS_STAGING: 'true', EXPO_PUBLIC_PREVIEW_DOMAIN: '.preview.test' }, ['staging', 'staging', 1, true]],
])('a build with %j', (settings, facts) => expect(load(settings as Record<string, string>)).toEqual(facts));
