import { FormPage } from '@app/teams/platform/features/sign-in/parts/FormPage';
import { Card } from '@kit/surfaces/cards/Card';
import { StyleSheet, View } from 'react-native';
import { SupportContactList } from '../parts/SupportContactList';

export default function Support() {
  return (
    <FormPage testID="support" title="Support" text="Something isn’t right, or you want to know more? Talk to us.">
      <Card layout="dense" shadowMode="xSmallBottom">
        <View style={styles.flush}>
          <SupportContactList />
        </View>
      </Card>
    </FormPage>
  );
}

const styles = StyleSheet.create({ flush: { margin: -16 } });
