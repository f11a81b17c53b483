import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

/** The title row of the portal's sheets. */
export const Toolbar = ({ content }: { content: string }) => (
  <View style={styles.toolbar}>
    <Heading.Md style={styles.title}>{content}</Heading.Md>
  </View>
);

const styles = StyleSheet.create({
  toolbar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingVertical: 12 },
  title: { flexShrink: 1 },
});
