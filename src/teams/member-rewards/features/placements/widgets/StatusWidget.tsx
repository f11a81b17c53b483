import { StatusProgressCirularGraphs } from '@app/shared/loyalty/StatusProgressGraphs';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';
import { HeaderActionType, WidgetContainer, WidgetSectionHeading } from './widget-frame';

export function StatusWidget() {
  const { navigateToModal } = useZelkNavigation();
  const { loyaltyUser, hasLoyaltyUserBasicError } = useLoyaltyUser();
  const openStatus = () => navigateToModal('Status');
  // The points card above has said so, and has the retry.
  if (!loyaltyUser && hasLoyaltyUserBasicError) return null;
  return (
    <Box gap="between-sm">
      <WidgetSectionHeading
        title="Your account"
        headerActionType={HeaderActionType.VIEW_STATUS}
        onHeaderActionPress={openStatus}
      />
      <WidgetContainer hideBorder onPress={openStatus} contentStyle={styles.content}>
        <StatusProgressCirularGraphs type="plx" style={styles.graphs} />
      </WidgetContainer>
    </Box>
  );
}

const styles = StyleSheet.create({
  content: { padding: 32, paddingBottom: 20 },
  /** The rings reach into the padding, or they would touch on a small phone. */
  graphs: { backgroundColor: 'transparent', borderRadius: 16, marginHorizontal: -16 },
});
