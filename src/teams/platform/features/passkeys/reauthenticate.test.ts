import { resolvePasskeyMagicLink } from '@app/teams/platform/features/auth/passkey-magic-link-bridge';
import { type CodeStepAnswer, type ReauthTools, reauthenticate } from './reauthenticate';

interface Scene {
  /** What the identity server names, first to last. */
  methods?: string[];
  isMagicLinkOff?: boolean;
  /** In the order in which they are asked. */
  links?: boolean[];
  passkey?: boolean | 'throws';
  codeStep?: CodeStepAnswer[];
}

const CODE = { vsid: 'v', otp: '123456' };

async function play({ methods, isMagicLinkOff = false, links = [], passkey = false, codeStep = [] }: Scene) {
  const offered: string[][] = [];
  const tools: ReauthTools = {
    email: 'ada@zelk.test',
    isMagicLinkEnabled: !isMagicLinkOff,
    startMagicLink: async () => ({ actionUrl: 'a', pollingUrl: 'p' }),
    openWaitingScreen: () => resolvePasskeyMagicLink(links.shift() ?? false),
    authenticateWithPasskey: async () => {
      if (passkey === 'throws') throw new Error('No passkey');
      return passkey;
    },
    runCodeStep: async (choices) => {
      offered.push(choices);
      return codeStep.shift();
    },
  };
  return { result: await reauthenticate({ alternativeLoginMethods: methods }, tools), offered };
}

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => undefined));

test.each<[string, Scene, unknown, string[][]]>([
  ['no method at all begins with a text', { codeStep: [CODE] }, CODE, [['sms']]],
  [
    'a code first: all ways are offered',
    { methods: ['email', 'ml-email'], codeStep: [CODE] },
    CODE,
    [['email', 'ml-email']],
  ],
  ['the link first', { methods: ['ml-email', 'sms'], links: [true] }, { reauthMethod: 'magic-link' }, []],
  ['the link is left: the codes follow', { methods: ['ml-email', 'pwd', 'sms'], codeStep: [CODE] }, CODE, [['sms']]],
  ['the link is left and nothing else is there', { methods: ['ml-email', 'pwd'] }, undefined, []],
  [
    'without links a code goes to the same address',
    { methods: ['ml-email', 'sms'], isMagicLinkOff: true, codeStep: [CODE] },
    CODE,
    [['email', 'sms']],
  ],
  ['the passkey first', { methods: ['pkey', 'sms'], passkey: true }, { reauthMethod: 'passkey' }, []],
  ['the passkey is closed', { methods: ['pkey', 'ml-email', 'sms'], codeStep: [CODE] }, CODE, [['sms', 'ml-email']]],
  ['the passkey fails', { methods: ['pkey', 'sc'], passkey: 'throws', codeStep: [CODE] }, CODE, [['sc']]],
  ['the code is given up', { methods: ['sms'] }, undefined, [['sms']]],
  [
    'over to the link, back from it, then a code',
    { methods: ['sms', 'ml-email'], links: [false], codeStep: ['magic-link', CODE] },
    CODE,
    [
      ['sms', 'ml-email'],
      ['sms', 'ml-email'],
    ],
  ],
])('%s', async (_, scene, result, offered) => expect(await play(scene)).toEqual({ result, offered }));
