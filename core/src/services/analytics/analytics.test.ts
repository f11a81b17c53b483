import { engagement, recordedAnalytics } from '@platform/analytics';
import { recordedReplay, sessionReplay } from '@platform/session-replay';
import { logValidationErrors, validateEventProperties } from './event-validation';
import { mobileAnalyticsService, trackError, trackModalView, trackScreen } from './product-analytics';
import * as session from './session-analytics';

const mockHandleError = jest.fn();
jest.mock('@core/services/errors/handle-error', () => ({ handleError: (input: unknown) => mockHandleError(input) }));

const TEST_USER = '00000000-0000-4000-8000-0000000000a1';

afterEach(() => {
  recordedAnalytics.clear();
  recordedReplay.clear();
  jest.restoreAllMocks();
});

test('product events reach the recorder as they were given', async () => {
  await trackModalView('terms');
  const failure = new Error('declined');
  await trackError('pay', failure, { errorMessage: 'from the caller', step: 2 });
  await trackScreen('RentHome');
  expect(recordedAnalytics.records()).toEqual([
    { kind: 'event', type: 'OBJECT_VIEW', properties: { code: 'terms', objectType: 'MODAL', metadata: {} } },
    {
      kind: 'event',
      type: 'ERROR',
      properties: { code: 'pay', metadata: { errorMessage: 'from the caller', errorStack: failure.stack, step: 2 } },
    },
    { kind: 'screen', screen: 'RentHome', metadata: undefined },
  ]);
});

test('incomplete events are reported to developers and sent all the same', async () => {
  expect(validateEventProperties('OBJECT_CLICK', { code: 'x' }).map(({ field }) => field)).toEqual([
    'objectType',
    'metadata',
  ]);
  expect(validateEventProperties('SUCCESS', { metadata: {} })).toEqual([]);

  const [error, warn] = [jest.spyOn(console, 'error'), jest.spyOn(console, 'warn')];
  for (const spy of [error, warn]) spy.mockImplementation(() => undefined);
  logValidationErrors([], 'x');
  logValidationErrors([{ field: 'metadata', message: 'odd', severity: 'warning' }], 'x');
  expect(error).not.toHaveBeenCalled();
  expect(warn).toHaveBeenCalledTimes(1);

  await mobileAnalyticsService.trackEvent('OBJECT_CLICK', { code: 'x', metadata: {} });
  expect(error.mock.calls[0]?.[0]).toBe('[Analytics] Validation errors for x:');
  expect(recordedAnalytics.records()).toHaveLength(1);
});

test('logout removes the member from the messaging service', async () => {
  await session.identify('member-1');
  expect(recordedAnalytics.engagedUser()).toBe('member-1');
  await session.resetAnalytics();
  expect(recordedAnalytics.engagedUser()).toBeUndefined();
});

test('a test account stays silent until it logs out', async () => {
  const [identified, anonymized] = [jest.spyOn(sessionReplay, 'identify'), jest.spyOn(sessionReplay, 'anonymize')];
  await session.identify(TEST_USER);
  await session.trackScreen('Home');
  await session.identify('member-1');
  expect(identified).not.toHaveBeenCalled();
  expect(recordedAnalytics.engagedUser()).toBeUndefined();

  await session.resetAnalytics();
  expect(recordedReplay.events()).toEqual([]);
  expect(anonymized).toHaveBeenCalledTimes(1);

  await session.trackScreen('Home');
  await session.resetAnalytics();
  expect(recordedReplay.events()).toEqual([
    { name: 'viewed-screen', properties: { screen: 'Home', metadata: undefined } },
    { name: 'User logged out', properties: {} },
  ]);
});

test('a member is named to the replay even when the message service fails', async () => {
  const identified = jest.spyOn(sessionReplay, 'identify');
  const failure = new Error('down');
  jest.spyOn(engagement, 'changeUser').mockImplementationOnce(() => {
    throw failure;
  });
  await session.alias('member-1');
  await session.identify('member-1', { tier: 'gold' });
  expect(identified.mock.calls).toEqual([['member-1'], ['member-1', { tier: 'gold' }]]);
  expect(mockHandleError).toHaveBeenCalledWith({ err: failure, tags: { svc: 'BRAZE' } });
});
