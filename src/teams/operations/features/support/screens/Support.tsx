import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import { useAuth } from '@core/features/auth/selectors';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { StyleSheet, View } from 'react-native';
import { SupportContactList } from '../parts/SupportContactList';

export default function Support() {
  const { isAuthenticated } = useAuth();
  const openConcierge = useOpenConcierge();
  return (
    <Page testID="support" heading="Support" description="Have a question or a problem? We’re here to help.">
      {isAuthenticated && (
        <RowGroup>
          <LinkRow
            icon="sparkle-regular"
            title="Chat with Concierge"
            note="Get an answer now, or reach our team"
            onPress={() => openConcierge({ source: 'zelk_support_button' })}
          />
        </RowGroup>
      )}
      <Card layout="dense" shadowMode="xSmallBottom">
        <View style={styles.flush}>
          <View style={styles.rows}>
            <SupportContactList />
          </View>
        </View>
      </Card>
    </Page>
  );
}

const styles = StyleSheet.create({
  // The last row's line would double the card's own edge.
  flush: { margin: -16, overflow: 'hidden' },
  rows: { marginBottom: -StyleSheet.hairlineWidth },
});
