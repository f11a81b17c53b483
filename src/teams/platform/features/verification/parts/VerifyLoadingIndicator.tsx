import { BrickLoading } from '@kit/icons/BrickLoading';
import { Paragraph } from '@kit/typography/CoreTypography';
import { StyleSheet, View } from 'react-native';

export function VerifyLoadingIndicator({ label }: { label?: string }) {
  return (
    <View style={styles.block}>
      {label && (
        <Paragraph.Medium secondary style={styles.label}>
          {label}
        </Paragraph.Medium>
      )}
      <BrickLoading width={36} height={36} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { minHeight: 124, alignItems: 'center', justifyContent: 'center' },
  label: { marginBottom: 16 },
});
