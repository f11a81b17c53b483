/** @jest-environment node */
import { createHash, generateKeyPairSync, type KeyObject, randomBytes, sign } from 'node:crypto';
import type { AddressInfo } from 'node:net';
import { serve } from '../../kit/server.ts';
import { Service } from '../../kit/service.ts';
import { messages } from '../identity/messages.ts';
import { identityRoutes } from '../identity/routes.ts';
import { memberOf } from '../identity/sessions.ts';
import { passkeyRoutes } from './routes.ts';

// The browser's form of the package has no server side, and no test here needs one.
jest.mock('ws', () => ({ WebSocketServer: class {} }));

const service = new Service({
  routes: [...identityRoutes, ...passkeyRoutes],
  contentFields: [],
  socket: null,
  memberOf,
});
const server = serve(service, {}, null);
const origin = () => `http://localhost:${(server.address() as AddressInfo).port}`;
const REALM = '/-/web/realms/ZELK';

type Answer = Record<string, string> & { status: number };

async function send(method: string, address: string, body?: Record<string, string> | string, token = '') {
  const answer = await fetch(address.startsWith('http') ? address : origin() + address, {
    method,
    headers: {
      ...(token ? { authorization: `Bearer ${token}` } : {}),
      ...(typeof body === 'string' ? { 'content-type': 'application/json' } : {}),
    },
    body: typeof body === 'object' ? new URLSearchParams(body) : body,
  });
  return { ...JSON.parse((await answer.text()) || '{}'), status: answer.status } as Answer;
}

async function signIn(): Promise<string> {
  const body = { loginId: 'ada@zelk.test', password: 'alder-court-48', iframe: false };
  return (await send('PUT', '/-/api/public/auth/pwd', JSON.stringify(body))).accessToken ?? '';
}

const start = (fields: Record<string, string>, token?: string) =>
  send(
    'POST',
    `${REALM}/protocol/openid-connect/auth`,
    {
      client_id: 'identity-svc',
      response_type: 'code',
      scope: 'openid',
      redirect_uri: `${origin()}/-/api/public/user/authentication/code-exchange`,
      ...fields,
    },
    token,
  );

const base64url = (bytes: Buffer | string) => Buffer.from(bytes).toString('base64url');
const sha256 = (data: Buffer | string) => createHash('sha256').update(data).digest();
const clientData = (type: string, challenge = '', site = origin()) =>
  base64url(JSON.stringify({ type, challenge, origin: site, crossOrigin: false }));

/** A phone with one passkey, as far as the server can tell. */
class Device {
  private readonly keys = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  readonly id = randomBytes(16);
  count = 0;

  private data(flags: number, more = Buffer.alloc(0)) {
    const count = Buffer.alloc(4);
    count.writeUInt32BE(this.count);
    return Buffer.concat([sha256('localhost'), Buffer.from([flags]), count, more]);
  }

  private coseKey() {
    const { x = '', y = '' } = this.keys.publicKey.export({ format: 'jwk' });
    const bytes = (text: string) => Buffer.concat([Buffer.from([0x58, 0x20]), Buffer.from(text, 'base64url')]);
    // {1: 2, 3: -7, -1: 1, -2: x, -3: y}
    return Buffer.concat([
      Buffer.from('a5010203262001', 'hex'),
      Buffer.from([0x21]),
      bytes(x),
      Buffer.from([0x22]),
      bytes(y),
    ]);
  }

  create({ challenge }: Answer) {
    const key = Buffer.concat([Buffer.alloc(16), Buffer.from([0, this.id.length]), this.id, this.coseKey()]);
    const data = this.data(0x45, key);
    const head = Buffer.from('a363666d74646e6f6e656761747453746d74a068617574684461746158', 'hex');
    return {
      clientDataJSON: clientData('webauthn.create', challenge),
      attestationObject: base64url(Buffer.concat([head, Buffer.from([data.length]), data])),
      publicKeyCredentialId: base64url(this.id),
      authenticatorLabel: 'Test phone',
      transports: 'internal',
    };
  }

  use({ challenge }: Answer, { site = origin(), flags = 0x05, key = this.keys.privateKey as KeyObject } = {}) {
    this.count += 1;
    const data = this.data(flags);
    const client = clientData('webauthn.get', challenge, site);
    const signed = Buffer.concat([data, sha256(Buffer.from(client, 'base64url'))]);
    return {
      clientDataJSON: client,
      authenticatorData: base64url(data),
      signature: base64url(sign('sha256', signed, key)),
      credentialId: base64url(this.id),
      userHandle: base64url('5d0c6c1e-6f0b-4a53-9f5e-2f6a0a7d4b01'),
    };
  }
}

async function register(device: Device, token: string) {
  const parameters = await start({ kc_action: 'passkey-register' }, token);
  return send('POST', parameters.actionUri ?? '', device.create(parameters));
}

const listed = async (token: string) => {
  const [group] = Object.values(await send('GET', `${REALM}/account/credentials`, undefined, token)) as unknown as [
    { userCredentialMetadatas: { credential: { id: string; userLabel: string } }[] },
  ];
  return group.userCredentialMetadatas.map(({ credential }) => credential);
};

beforeAll(() => new Promise<void>((resolve) => server.listen(0, resolve)));
afterAll(() => {
  server.closeAllConnections();
  server.close();
});
beforeEach(() => service.reset());

test('a passkey signs its member in, and only with its own signature over this challenge on this site', async () => {
  const device = new Device();
  expect((await register(device, await signIn())).status).toBe(200);

  const challenge = await start({ auth_type: 'pkey' });
  const signed = device.use(challenge);
  expect((await send('POST', challenge.actionUri ?? '', signed)).accessToken).toBeTruthy();
  // The same answer again, and the same answer to another challenge.
  expect((await send('POST', challenge.actionUri ?? '', signed)).error).toBe('webauthn-error-expired');
  expect((await send('POST', (await start({ auth_type: 'pkey' })).actionUri ?? '', signed)).error).toBe(
    'webauthn-error-auth-verification',
  );

  const forgeries = [
    { site: 'http://zelk.example' },
    { flags: 0x01 },
    { key: generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey },
  ];
  for (const forgery of forgeries) {
    const next = await start({ auth_type: 'pkey' });
    expect((await send('POST', next.actionUri ?? '', device.use(next, forgery))).error).toBe(
      'webauthn-error-auth-verification',
    );
  }

  // A copy of the key counts from where it was copied.
  device.count = 0;
  const last = await start({ auth_type: 'pkey' });
  expect((await send('POST', last.actionUri ?? '', device.use(last))).error).toBe('webauthn-error-auth-verification');

  const stranger = await start({ auth_type: 'pkey' });
  expect((await send('POST', stranger.actionUri ?? '', new Device().use(stranger))).error).toBe(
    'webauthn-error-user-not-found',
  );
});

test('deleting wants a fresh proof: an old sign-in is refused with the ways to prove it, a code lets it through', async () => {
  const token = await signIn();
  await register(new Device(), token);
  const [passkey] = await listed(token);
  const removal = { kc_action: `passkey-delete:${passkey?.id}` };
  service.clock.set(new Date(Date.now() + 6 * 60 * 1000));

  const refusal = (await start(removal, token)) as unknown as {
    status: number;
    error: { customProperties: { alternativeLoginMethods: string[] } };
  };
  expect(refusal.status).toBe(403);
  expect(refusal.error.customProperties.alternativeLoginMethods).toEqual(['email', 'sms', 'sc', 'ml-email']);

  const { verificationId = '' } = await send('POST', '/-/api/auth/email', '{"resend":false}', token);
  const otp = messages(service.world).at(-1)?.code ?? '';
  const wrong = otp === '000000' ? '111111' : '000000';
  expect((await start({ ...removal, vsid: verificationId, otp: wrong })).status).toBe(400);
  const { actionUri = '' } = await start({ ...removal, vsid: verificationId, otp });
  expect((await send('POST', actionUri)).status).toBe(204);
  expect(await listed(token)).toEqual([]);
});
