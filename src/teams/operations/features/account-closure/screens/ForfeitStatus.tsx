import { useGetClosureSummaryQuery } from '@core/features/account/requests';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { ClosureStep } from '../parts/ClosureStep';
import { StatusBenefits } from '../parts/StatusBenefits';
import { SvgZelkTier } from '../parts/SvgZelkTier';

/** Always drawn in the strong tone of the status: the texture on it is white. */
function StatusBanner({ name }: { name: string }) {
  return (
    <ThemeProvider colorOptions={{ mode: 'light' }}>
      <Box bg="element/foreground/content/on-surface-status" radius="radius-lg" style={styles.banner}>
        <View style={styles.texts}>
          <Label.Md color="action/foreground/content/on-primary">Your status</Label.Md>
          <Strong.Lg color="action/foreground/content/on-primary">{name}</Strong.Lg>
        </View>
        <SvgZelkTier />
      </Box>
    </ThemeProvider>
  );
}

export default function ForfeitStatus() {
  const { loyaltyUser } = useLoyaltyUser();
  const { data, isLoading, isError, isFetching, error, refetch } = useGetClosureSummaryQuery();
  return (
    <ClosureStep
      testID="forfeit-status"
      title="Your status will end"
      text="You’ll lose the perks that come with it. If you rejoin later, you’ll start over."
      next="DeclineBenefits"
    >
      {loyaltyUser && <StatusBanner name={loyaltyUser.currentTierName.replace(/ Tier$/, '')} />}
      {isLoading && <LoadingRowGroup />}
      {isError && (
        <ErrorState
          title="We couldn’t load your benefits"
          onRetry={() => void refetch()}
          isRetrying={isFetching}
          error={error}
        />
      )}
      {data && <StatusBenefits benefits={data.statusBenefits} />}
    </ClosureStep>
  );
}

const styles = StyleSheet.create({
  banner: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 20 },
  texts: { flexShrink: 1 },
});
