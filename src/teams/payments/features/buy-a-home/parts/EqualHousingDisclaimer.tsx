import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

const HOUSE_WITH_EQUAL_SIGN = 'M32 10L6 24v6h4v22h44V30h4v-6zM32 17l16 9v20H16V26zM23 28h18v5H23zM23 36h18v5H23z';

export function EqualHousingDisclaimer() {
  const color = useZelkTheme().newTheme.color['element/foreground/content/on-surface'];
  return (
    <Box flexDirection="row" alignItems="flex-start" gap="between-md">
      <Box borderWidth="stroke-xs" borderColor="element/foreground/contour/outline-alternate" radius="radius-xs">
        <View accessible role="img" aria-label="Equal Housing Opportunity">
          <Svg width={64} height={64} viewBox="0 0 64 64">
            <Path d={HOUSE_WITH_EQUAL_SIGN} fill={color} fillRule="evenodd" />
          </Svg>
        </View>
      </Box>
      <Box flex={1}>
        <Secondary.Xs>
          Equal Housing Opportunity. Payments and rates are estimates, not an offer to lend. Listing information is
          deemed reliable but not guaranteed.
        </Secondary.Xs>
      </Box>
    </Box>
  );
}
