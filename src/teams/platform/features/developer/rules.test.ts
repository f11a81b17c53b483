import { zelkStorage } from '@platform/key-value/zelk-storage';
import { markTabMount, markTabPress } from '../home-tabs/tab-navigation-marks';
import { listFlags } from './flag-list';
import { pillLook } from './pill-look';
import { parseParams } from './route-params';
import { describeWithoutSecrets, maskSecret } from './secrets';
import { startupLines } from './startup-summary';
import { flushCurrentRun, getExportText, getSummary } from './tab-runs';

const NO_OBJECT = { error: 'Params must be a JSON object, for example {"id":"123"}.' };

test.each([
  ['  ', {}],
  [' {"id":"1"} ', { params: { id: '1' } }],
  ['[1]', NO_OBJECT],
  ['null', NO_OBJECT],
  ['{"id"', { error: expect.stringMatching(/JSON/) }],
])('parameters typed as %j', (text, expected) => {
  expect(parseParams(text)).toEqual(expected);
});

test('a secret can be recognised and not used', () => {
  const token = `eyJhbGciOiJIUzI1NiJ9.${'x'.repeat(60)}.9f3a`;
  expect(maskSecret(token)).toBe('••••9f3a (86 characters)');
  expect(maskSecret('short')).toBe('•••• (5 characters)');
  const answer = {
    headers: { 'Set-Cookie': [`rt=${token}`], date: 'today' },
    body: { snaToken: token, idToken: null },
  };
  const text = describeWithoutSecrets(answer);
  expect(text).not.toContain('eyJ');
  expect(JSON.parse(text)).toMatchObject({ headers: { date: 'today' }, body: { idToken: null } });
});

test('overridden flags come first, also those that the service never sent', () => {
  const flags = {
    initialFlagsFetched: true,
    initialCompleteContextFlagsFetched: true,
    overrides: { zebra: false, yak: true },
    ant: true,
    bee: { name: 'bee', enabled: false },
    zebra: { name: 'zebra', enabled: true },
  };
  expect(listFlags(flags).map(({ key, isOn }) => `${key} ${isOn}`)).toEqual([
    'yak true',
    'zebra false',
    'ant true',
    'bee false',
  ]);
  expect(listFlags(flags, ' BE').map(({ key }) => key)).toEqual(['bee']);
  expect(listFlags({ ...flags, appDining: true }, 'app.dining')).toHaveLength(1);
});

test('the start-up summary leaves out what was not measured', () => {
  expect(startupLines({ runCount: 0 })).toBeUndefined();
  expect(startupLines({ runCount: 1, latest: { totalMs: 812.4, providersMs: 3 } })).toEqual([
    'Runs: 1',
    '',
    'Latest: 812ms',
    '  JS→Render: —',
    '  Providers: 3ms',
    '  Linking: —',
    '  Nav→Hide: —',
  ]);
});

test('saved tab sessions give a median, and each starts a new one', () => {
  jest.useFakeTimers();
  expect(flushCurrentRun()).toBe(false);
  for (const duration of [100, 200, 900, 300]) {
    markTabPress('RentHome');
    jest.advanceTimersByTime(duration);
    markTabMount('RentHome');
    expect(flushCurrentRun()).toBe(true);
  }
  expect(getSummary()).toMatchObject({
    runCount: 4,
    latest: { tabs: { RentHome: { mountMs: 300 } } },
    median: { RentHome: { mountMs: 250 } },
  });
  expect(getExportText()).toContain('Run 3\n  RentHome: 900ms');
  zelkStorage.clearAll();
  jest.useRealTimers();
});

test.each([
  [700, 1, 0],
  [800, 0.5, 40],
  [900, 0, 80],
  [1200, 0, 120],
])('with the sheet at %i of 1000 the bar has opacity %f and stands %i lower', (position, opacity, offset) => {
  const look = pillLook(position, 1000);
  expect(look.opacity).toBeCloseTo(opacity);
  expect(look.offset).toBeCloseTo(offset);
});
