import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Row } from '@kit/layout/Row';
import { UnderRow } from '@kit/screen/UnderRow';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

/** Under the program's card where its fee matters more than its points. */
export function ZelkCardNoPointsChin({ isSelected, infoBanner }: { isSelected: boolean; infoBanner?: ReactNode }) {
  if (!isSelected) return null;
  return (
    <UnderRow style={styles.chin}>
      <Row style={styles.line}>
        <Thumbnail icon="house-simple-regular" size="sm" />
        <Label.Sm style={styles.text}>Pay your mortgage with no transaction fee</Label.Sm>
      </Row>
      {infoBanner}
    </UnderRow>
  );
}

const styles = StyleSheet.create({
  chin: { paddingBottom: 12, gap: 8 },
  line: { gap: 8 },
  text: { flex: 1 },
});
