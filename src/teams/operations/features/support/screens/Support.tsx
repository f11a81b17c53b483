import { Page } from '@kit/screen/Page';
import { Card } from '@kit/surfaces/cards/Card';
import { StyleSheet, View } from 'react-native';
import { SupportContactList } from '../parts/SupportContactList';

export default function Support() {
  return (
    <Page testID="support" heading="Support" description="Have a question or a problem? We’re here to help.">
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
