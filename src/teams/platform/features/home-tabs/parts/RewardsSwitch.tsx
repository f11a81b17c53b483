import { selectCurrentNavTab } from '@core/features/navigation-tabs/state';
import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonSwitch } from '@kit/controls/switches/ButtonSwitch';
import { useSelector } from 'react-redux';

const options = [
  { id: TabIds.BOOK_TRAVEL, icon: 'plane-right-bold', accessibilityLabel: 'Travel', hasMenu: false },
  { id: TabIds.EVERYDAY_REWARDS, icon: 'gift-box-fill', accessibilityLabel: 'Everyday Rewards', hasMenu: false },
];

/** Travel or everyday rewards. The page itself says which one is shown. */
export function RewardsSwitch() {
  const { navigateTo } = useZelkNavigation();
  const isOnRewards = useSelector(selectCurrentNavTab) === TabIds.EVERYDAY_REWARDS;
  return (
    <ButtonSwitch
      size="sm"
      buttonSwitchOptions={options}
      selected={isOnRewards ? TabIds.EVERYDAY_REWARDS : TabIds.BOOK_TRAVEL}
      onToggle={(id) =>
        navigateTo('TravelHome', {
          screen: id === TabIds.BOOK_TRAVEL ? TabNames.BOOK_TRAVEL : TabNames.EVERYDAY_REWARDS,
        })
      }
    />
  );
}
