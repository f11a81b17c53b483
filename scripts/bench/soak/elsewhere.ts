import { firstHomeUuidOf } from '../../../local-service/subsystems/residence/homes.ts';
import { ADA_ID, DEMO_MEMBERS } from '../../../local-service/subsystems/start/members.ts';
import type { Random } from './random.ts';

const OTHER_HOME = { googlePlaceId: 'place-mill-street-163', unitName: '3R' };

/** The same member at another device, which the app under test hears nothing of. */
export class OtherPhone {
  constructor(
    private readonly url: string,
    private readonly random: Random,
  ) {}

  /** A purchase that the balances don't allow any more is refused, and changes nothing. */
  private async send(method: string, path: string, body: object = {}) {
    const ada = DEMO_MEMBERS[0];
    const request = (to: string, verb: string, data: object, authorization = '') =>
      fetch(`${this.url}/-/api${to}`, {
        method: verb,
        headers: {
          'content-type': 'application/json',
          connection: 'close',
          'x-app-user-agent': 'ZelkMobile/4.143.0 (Web; Chrome)',
          authorization,
        },
        body: JSON.stringify(data),
      });
    const signedIn = await request('/public/auth/pwd', 'PUT', {
      loginId: ada?.email,
      password: ada?.password,
      iframe: false,
    });
    const { accessToken } = (await signedIn.json()) as { accessToken: string };
    return request(path, method, body, `Bearer ${accessToken}`);
  }

  /** Spends some of what the member under review is about to spend. */
  async spend(): Promise<string> {
    const purchases = {
      'points spent elsewhere': () => this.send('POST', '/loyalty/credits/rent/purchase', { points: 1000 }),
      'Zelk Cash spent elsewhere': () =>
        this.send('POST', '/benefits/walgreens/redemptions', { redemptionMethod: 'walgreens' }),
      'rent paid elsewhere': () =>
        this.send('POST', '/payment/rent', {
          amount: this.random.between(500, 3000) / 100,
          requestId: `elsewhere-${this.random.next()}`,
          accountId: 3101,
          isDirectAch: true,
        }),
    };
    const name = this.random.pick(Object.keys(purchases) as (keyof typeof purchases)[]);
    await purchases[name]();
    return name;
  }

  leaveHome = () => this.send('POST', '/property/out-of-network-unit', OTHER_HOME);
  returnHome = () => this.send('POST', `/unit/${firstHomeUuidOf(ADA_ID)}/connect`);
}
