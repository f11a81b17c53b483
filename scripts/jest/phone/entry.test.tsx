import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { PortalHost } from '@platform/portal';
import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';
import { act, create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';

const MINUTE = 60_000;
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

const around = (element?: ReactTestInstance | null): unknown[] =>
  element ? [element.type, ...around(element.parent)] : [];

/** A mistake in a file that only phones load does not show in a browser; here it does. */
test(
  'the entry starts the app and draws the home tabs',
  async () => {
    const register = jest.spyOn(AppRegistry, 'registerComponent');
    require('../../../index');
    const Root = register.mock.calls.at(-1)?.[1]() as ComponentType;

    let app: ReactTestRenderer | undefined;
    await act(async () => {
      app = create(<Root />);
    });
    const drawn = () => JSON.stringify(app?.toJSON());
    for (let tries = 0; tries < 50 && !drawn()?.includes('Wallet'); tries++) {
      await act(async () => {
        await pause(100);
      });
    }
    expect(drawn()).toContain('Wallet');
    // Nothing else takes a tab off the screen when another one is opened.
    expect(drawn()).toMatch(/RNSScreen(Navigation)?Container/);
    // The host draws what sheets hold, and that reads the member's wallet.
    const host = app?.root.findAllByType(PortalHost)[0];
    expect(around(host)).toContain(WalletProvider);
    await act(async () => app?.unmount());
  },
  // It loads the whole app, which takes a busy machine its time.
  8 * MINUTE,
);
