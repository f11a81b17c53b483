// biome-ignore-all lint/suspicious/noTemplateCurlyInString: editors write placeholders this way
import { getTimeDifferenceText } from '@core/services/time/time-difference';
import { selectMaintenanceAlert } from './maintenance';
import { appendVirginCallback, PROD_DOMAIN, ZELK_COM_HOSTNAME } from './redirect-uris';
import { createNavigationStateChangeHandler } from './redirects';
import { exchangeRequest } from './requests';
import {
  doesAccountNameMatch,
  getFormattedMembershipDetails,
  getTransferBannerProps,
  sortLinkedFirst,
  transformTransferDetails,
} from './rules';
import { getTierUpgradeUI, getUpgradeCountdown } from './upgrade';

test.each([
  ['José Núñez', 'JOSE NUNEZ', true],
  ['Alex Smith', 'Alexander Smith-Jones', true],
  ['Al Smith', 'Alexander Smith', false],
  ['Bob Smith', 'Robert Smith', false],
  ['Ann O’Neil', 'Ann ONeill', true],
  ['Ann Wu', 'Ann Wu-Chen', true],
  ['Ann Smith', 'Ann Jones', false],
  ['Jörg Müller', 'JOERG MUELLER', true],
  ['Søren Łoś', 'Soren Los', true],
  ['Işıl Yıldız', 'ISIL YILDIZ', true],
  ['Ann Smith', 'Robert', true],
  ['Юлия Орлова', 'YULIYA ORLOVA', true],
])('%s and the partner account of %s match: %s', (member, account, isMatch) => {
  const [zelkFirstName, zelkLastName] = member.split(' ');
  const [partnerFirstName, partnerLastName] = account.split(' ');
  expect(doesAccountNameMatch({ zelkFirstName, zelkLastName, partnerFirstName, partnerLastName })).toBe(isMatch);
});

test('a balance of 0 is shown, an empty detail is not', () => {
  const memberDetailKeyLabels = [{ key: 'tier', label: 'Status' }];
  expect(getFormattedMembershipDetails({ memberDetails: { balance: 0, tier: '' }, memberDetailKeyLabels })).toEqual([
    { label: 'Balance', value: '0' },
  ]);
});

test('linked partners come first, each group in the order given', () => {
  const partners = ['u1', 'l1', 'u2', 'l2'].map((lpid) => ({ lpid }));
  const memberships = { l1: { isRegistered: true }, l2: { isRegistered: true }, u2: { isRegistered: false } };
  expect(sortLinkedFirst(partners, memberships).map(({ lpid }) => lpid)).toEqual(['l1', 'l2', 'u1', 'u2']);
});

const later = { bonusStartTime: '2027-01-01T05:00:00Z', multiplier: 1.5, transferAmount: 1500 };

test.each([
  ['an active bonus wins', { transferBonusDetails: { multiplier: 1.25 }, previewTransferBonus: later }, 25, 1000],
  ['0% falls back to the preview', { transferBonusDetails: { multiplier: 1 }, previewTransferBonus: later }, 50, 1500],
  ['a preview without a multiplier is no bonus', { previewTransferBonus: {} }, 0, 1000],
])('bonus banner: %s', (_, data, multiplierPercentage, transferAmount) => {
  const details = transformTransferDetails({ transferredAmount: 1000, ...data });
  expect(getTransferBannerProps(details, 1000)).toMatchObject({ multiplierPercentage, transferAmount });
});

describe('the exchange request', () => {
  const headers = { 'Idempotency-Key': 'key' } as never;
  const failed = (status: number, code: string) => ({
    isAxiosError: true,
    code: 'ERR_BAD_RESPONSE',
    config: { method: 'post' },
    response: { status, data: { error: { code } } },
  });

  test('sends the version as a header, and is resent only under a key', () => {
    const request = exchangeRequest({ amount: 1000, version: 2, headers });
    expect([request.body, request.extraHeaders?.version, request.retryCount]).toEqual([{ amount: 1000 }, '2', 10]);
    expect(exchangeRequest({ amount: 1000, version: 0 })).toMatchObject({ retryCount: 0 });
  });

  test.each([
    [{ code: 'ECONNABORTED', config: { method: 'post' } }, true],
    [failed(503, 'UNAVAILABLE'), true],
    [failed(503, 'TRANSFER_IN_PROGRESS'), false],
    [failed(422, 'INSUFFICIENT_POINTS'), false],
  ])('after %j is resent: %s', (error, isResent) => {
    expect(exchangeRequest({ headers }).retryCondition?.(error as never)).toBe(isResent);
  });
});

const ours = `${PROD_DOMAIN}/rewards/partner`;

test.each([
  [`${ours}/etihad?code=c&state=s`, [['link', { code: 'c', state: 's' }]]],
  [`${ours}/british-airways-executive-club?code=c`, [['error', { code: 'c' }]]],
  [`${ours}/iberia-plus?code=c&state=s&error=x`, [['error', { code: 'c', state: 's', error: 'x' }]]],
  [`${ours}/united-mileageplus?ciToken=t`, [['link', { code: 't' }]]],
  [`${ours}/marriott-bonvoyr`, [['linked']]],
  [`https://${ZELK_COM_HOSTNAME}/rewards/partner/jetblue?code=c&state=s`, [['link', { code: 'c', state: 's' }]]],
  [`https://${ZELK_COM_HOSTNAME}/rewards/partner/etihad?code=c&state=s`, []],
  ['https://elsewhere.example/rewards/partner/marriott-bonvoyr', []],
  ['about:blank', []],
])('the address %s, reported twice, is acted on at most once', (url, expected) => {
  const calls: unknown[] = [];
  const handle = createNavigationStateChangeHandler();
  const steps = {
    linkingData: { url: 'https://partner.example/authorize' },
    handleSSOLinking: (authorization: object) => calls.push(['link', authorization]),
    onLinkedByPartner: () => calls.push(['linked']),
    onRedirectError: (query: object) => calls.push(['error', query]),
    injectScript: () => calls.push(['script']),
  };
  handle({ url }, steps);
  handle({ url }, steps);
  expect(calls).toStrictEqual(expected);
});

test('Virgin’s unlink callback survives the query', () => {
  const unlinking = { unlinkingUrl: 'https://virgin.example/unlink?a=1', userId: 'é??>>', currentUrl: '/back' };
  const callback = new URL(appendVirginCallback(unlinking)).searchParams.get('callback') ?? '';
  expect(Buffer.from(callback, 'base64').toString()).toBe(
    '{"action":"UNLINK","partner":"ZELKREWARDS","stepupRequired":false,"partnerCustomerId":"é??>>","redirectPath":"/back"}',
  );
});

test.each([
  [['all', 'direct', '5003'], 'ZELK', 'all'],
  [['direct', '5003'], 'ZELK', 'direct'],
  [['direct'], 'POINTS_DOT_COM', undefined],
  [['points', 'direct'], 'POINTS_DOT_COM', 'points'],
  [['points', 'direct', '5003'], undefined, '5003'],
])('of the maintenance alerts %j a %s partner shows %s', (keys, partnerType, message) => {
  const payload = Object.fromEntries(keys.map((key) => [key, { message: key }]));
  expect(selectMaintenanceAlert(payload, { lpid: '5003', partnerType })).toEqual(
    message ? { message, type: 'warning' } : null,
  );
});

test.each([
  [false, false, 25, 'Soon', 'Wait', true],
  [false, true, 24.6, '$1 for 50%', 'Earn', true],
  [true, true, 25, 'Get 50%', 'Upgrade', false],
  [true, false, 25, 'Soon', 'Upgrade', true],
])('upgrade started %s, eligible %s, $%s held', (hasStarted, isEligible, held, description, ctaText, isDisabled) => {
  const texts = {
    upgradeDescription: 'Get ${TRANSFER_BONUS}',
    upgradeDateLocked: 'Soon',
    upgradeCashLocked: '${ZELK_CASH_REQUIRED} for ${TRANSFER_BONUS}',
    upgradeDateLockedCta: 'Wait',
    upgradeCashLockedCta: 'Earn',
  };
  const upgradeData = { zelkCashCost: 25, currentZelkCash: held, percentageBonus: 50 };
  const ui = getTierUpgradeUI(texts, { upgradeData, hasStarted, isEligibleForUpgrade: isEligible });
  expect(ui).toEqual({ description, ctaText, isDisabled });
});

test('countdowns', () => {
  const now = Date.parse('2026-03-01T12:00:00Z');
  const inMinutes = (minutes: number) => now + minutes * 60_000;
  const units = { day: true, hour: true, minute: true };
  const texts = [120, 1445, 0.5, -90].map((minutes) => getTimeDifferenceText(now, inMinutes(minutes), units, '<1m'));
  expect(texts).toEqual(['2h 0m', '1d 5m', '<1m', '<1m']);

  const started = { now, target: inMinutes(-1), offerEndTime: inMinutes(3000) };
  expect(getUpgradeCountdown({ now, target: inMinutes(1500), hasUpgradeData: false })).toBe('Unlocks in 1d 1h');
  expect(getUpgradeCountdown({ ...started, hasUpgradeData: true })).toBe('Active • Ends 2d');
  expect(getUpgradeCountdown({ ...started, hasUpgradeData: false })).toBeUndefined();
});
