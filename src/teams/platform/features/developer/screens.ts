/** All of the team's screens in one file, which members' builds lack. */
export { PlacementTestScreen } from '@app/teams/member-rewards/features/placements/screens/PlacementTestScreen';
export { PerformanceDashboard } from '../performance-dashboard/PerformanceDashboard';
export { DevOptionsScreen } from './screens/DevOptionsScreen';
export { InlineSheetSpikeScreen } from './screens/InlineSheetSpikeScreen';
export { PlaceSearchScreen } from './screens/PlaceSearchScreen';
export { PlaygroundScreen } from './screens/PlaygroundScreen';
export { SelectAPIHostScreen } from './screens/SelectAPIHostScreen';
export { TeamSettingsScreen } from './screens/TeamSettingsScreen';
export { TestScreen } from './screens/TestScreen';
