import { TabPageTitle } from '@app/shared/tabs/TabPageTitle';
import { selectCurrentNavTab } from '@core/features/navigation-tabs/state';
import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonSwitch } from '@kit/controls/switches/ButtonSwitch';
import { Box } from '@kit/styles/Box';
import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useState } from 'react';
import { useSelector } from 'react-redux';

const options = [
  { id: TabIds.WALLET, icon: 'credit-card-fill', accessibilityLabel: 'Cards', hasMenu: false },
  { id: TabIds.BANK_ACCOUNTS, icon: 'bank-fill', accessibilityLabel: 'Accounts', hasMenu: false },
];

/** The pages of student loans and Credit Boost are neither: links alone lead there. */
const PAGES = [TabIds.WALLET, TabIds.BANK_ACCOUNTS, TabIds.STUDENT_LOANS, TabIds.CREDIT_BOOST];

/** Cards or accounts. It has only icons, so the page's name stands beside it. Both follow the choice before the page has changed. */
export function WalletSwitch() {
  const { navigateTo } = useZelkNavigation();
  const page = useSelector(selectCurrentNavTab);
  const current: string = PAGES.find((known) => known === page) ?? TabIds.WALLET;
  // A link can lead back before the chosen page has reported itself.
  const { screen: asked } = (useContext(NavigationRouteContext)?.params ?? {}) as { screen?: string };
  const [shown, setShown] = useState(current);
  const [followed, setFollowed] = useState({ current, asked });
  if (followed.current !== current || followed.asked !== asked) {
    setFollowed({ current, asked });
    setShown(asked && followed.asked !== asked ? asked : current);
  }

  function toggle(id: string) {
    setShown(id);
    navigateTo('WalletHome', { screen: id === TabIds.WALLET ? TabNames.WALLET : TabNames.BANK_ACCOUNTS });
  }
  return (
    <Box flex={1} flexDirection="row" alignItems="center" gap="between-md">
      <ButtonSwitch size="sm" buttonSwitchOptions={options} selected={shown} onToggle={toggle} />
      <TabPageTitle tabId={shown} />
    </Box>
  );
}
