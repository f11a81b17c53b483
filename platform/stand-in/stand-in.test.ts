import { productAnalytics, recordedAnalytics } from '@platform/analytics';
import { bankLinkKit } from '@platform/bank-link';
import { createCardScanClient } from '@platform/card-scan';
import { cardSwitchingKit } from '@platform/card-switching';
import { createVaultCollector } from '@platform/card-vault/collector';
import { fingerprintKit } from '@platform/fingerprint';
import { identityVerificationKit } from '@platform/identity-verification';
import { partnerQuestions } from '@platform/partner-sheet';
import { phoneWallet } from '@platform/phone-wallet';
import { checkDevice } from '@platform/three-ds';
import { venmoLinkKit } from '@platform/venmo-link';

const unavailable = { code: 'PARTNER_UNAVAILABLE' };
const unused = {} as never;

describe('in a production build', () => {
  beforeAll(() => {
    process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT = 'production';
  });
  afterAll(() => {
    delete process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT;
  });
  afterEach(() => expect(partnerQuestions.current()).toBeUndefined());

  test.each<[string, () => Promise<unknown>]>([
    ['the card scanner', () => createCardScanClient(unused, unused).scanCard()],
    ['the card vault', async () => createVaultCollector('vault', 'live')],
    ['phone verification', () => identityVerificationKit.initialize(unused)],
    ['the phone’s wallet', () => phoneWallet.canAdd('issuer://card')],
    ['the issuer’s device check', () => checkDevice(unused)],
  ])('%s rejects', (_, use) => expect(use()).rejects.toMatchObject(unavailable));

  test('kits that resolve to an outcome resolve to a failure', async () => {
    expect(await bankLinkKit.open('token')).toMatchObject({ kind: 'exit', error: unavailable });
    expect(await venmoLinkKit.connect()).toEqual({ kind: 'failed', message: 'Venmo is unavailable right now.' });
    expect(await fingerprintKit.makeFingerprint()).toBeUndefined();

    const onError = jest.fn();
    cardSwitchingKit.addListener('knot:onError', onError);
    cardSwitchingKit.open({ sessionId: 'session', merchantIds: [1] } as never);
    expect(onError).toHaveBeenCalledWith(expect.objectContaining({ errorCode: unavailable.code }));
  });

  test('analytics are not recorded', async () => {
    await productAnalytics.send({ kind: 'screen', screen: 'Home' });
    expect(recordedAnalytics.records()).toEqual([]);
  });
});
