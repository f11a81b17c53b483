import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import { navigate, navigationRef } from '@core/services/navigation/navigation-ref';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { ScreenProps } from '@core/services/navigation/route-params';
import type { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { createFlowStack } from './flow-stack';

// The compiler runs these checks: `tsc` fails when a line marked as an error compiles.

export function navigationCalls({ navigateTo, navigation }: ReturnType<typeof useZelkNavigation>) {
  navigateTo('RenameAccount', { accountId: '1' });
  navigateTo('ForgotPassword');
  navigateTo('HomeTabs', { screen: 'WalletHome', params: { sheet: 'credits' } });

  // @ts-expect-error unknown screen
  navigateTo('RenameAcount');
  // @ts-expect-error missing parameters
  navigateTo('RenameAccount');
  // @ts-expect-error missing key
  navigateTo('RenameAccount', {});
  // @ts-expect-error wrong type
  navigateTo('RenameAccount', { accountId: 1 });
  // @ts-expect-error wrong optional key
  navigateTo('ForgotPassword', { mail: 'ada@zelk.test' });
  // @ts-expect-error the screen takes no parameters
  navigateTo('Account', { accountId: '1' });
  // @ts-expect-error not a step of this stack
  navigateTo('HomeTabs', { screen: 'Account' });
  // @ts-expect-error missing parameters
  navigation.replace('RenameAccount');
  // @ts-expect-error missing parameters
  navigate('RenameAccount');
  // @ts-expect-error wrong key
  navigationRef.navigate('RenameAccount', { id: '1' });
}

function Rename({ route }: ScreenProps<'RenameAccount'>) {
  // @ts-expect-error wrong key
  return route.params.id;
}

const rename = lazyScreen(async () => ({ default: Rename }));

export const entries: RouteEntry[] = [
  { name: 'RenameAccount', path: 'accounts/:accountId/name', getComponent: rename },
  // @ts-expect-error the name isn't in the map
  { name: 'Undeclared', getComponent: rename },
  // @ts-expect-error the component is another screen's
  { name: 'ForgotPassword', getComponent: rename },
  // @ts-expect-error a link would open the screen without its id
  { name: 'RenameAccount', path: 'accounts/:id/name', getComponent: rename },
  // @ts-expect-error no such presentation
  { name: 'RenameAccount', getComponent: rename, options: { presentation: 'sheet' } },
  // @ts-expect-error the screen takes no such parameter
  { name: 'RenameAccount', getComponent: rename, linkParams: { amount: linkChecks.count } },
];

createFlowStack({ RenameAccount: Rename });
// @ts-expect-error the component is another step's
createFlowStack({ ForgotPassword: Rename });
