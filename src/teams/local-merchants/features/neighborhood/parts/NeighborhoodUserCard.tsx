import { useUserNeighborhood } from '@core/features/location/use-user-neighborhood';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { selectUserAccountCreatedOn, selectUserName } from '@core/features/user/selectors';
import { toPastDay } from '@core/services/time/calendar-date';
import { Badge } from '@kit/controls/badges/Badge';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading, Label } from '@kit/typography/families';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { NeighborhoodMap } from './NeighborhoodMap';
import { sharedStyles } from './shared-styles';

/** The member in their neighborhood. */
export function NeighborhoodUserCard() {
  const { newTheme } = useZelkTheme();
  const name = useSelector(selectUserName);
  const since = useSelector(selectUserAccountCreatedOn);
  const { loyaltyUser } = useLoyaltyUser();
  const { neighborhood } = useUserNeighborhood();
  const surface = newTheme.color['element/background/surface'];
  const year = since ? toPastDay(since).getFullYear() : undefined;

  return (
    <View
      style={[
        sharedStyles.shadowContainer,
        { boxShadow: `0 12px 8px -8px ${newTheme.color['visual/accent/shadow']}1F` },
      ]}
    >
      <View
        testID="neighborhood-card"
        style={[sharedStyles.cardContainer, { backgroundColor: surface, minHeight: 168 }]}
      >
        <NeighborhoodMap background={surface} />
        <Box flexDirection="row" flexWrap="wrap" justifyContent="space-between" alignItems="center">
          <Label.Md color={SECONDARY_COLOR}>Your neighborhood</Label.Md>
          {loyaltyUser && (
            <Badge content={loyaltyUser.currentTierName.replace(/ Tier$/, '')} size="small" color="secondary" />
          )}
        </Box>
        <Box gap="between-3xs">
          <Heading.Lg>{neighborhood ?? 'Around you'}</Heading.Lg>
          <Secondary.Sm>{[name, year && `member since ${year}`].filter(Boolean).join(', ')}</Secondary.Sm>
        </Box>
      </View>
    </View>
  );
}
