import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Row } from '@kit/layout/Row';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { StyleSheet } from 'react-native';

/** The head of what lies over another screen. */
export const ModalHeader = ({ title, onClose }: { title: string; onClose: () => void }) => (
  <Row justifyContent="space-between" style={styles.head}>
    <ScreenTitleContext value={true}>
      <Heading.Md style={styles.title}>{title}</Heading.Md>
    </ScreenTitleContext>
    <ButtonIcon
      icon="x-regular"
      color="secondary"
      accessibilityLabel="Close"
      style={{ alignSelf: 'center' }}
      onPress={onClose}
    />
  </Row>
);

const styles = StyleSheet.create({
  head: { gap: 12, minHeight: 64, paddingHorizontal: 20 },
  title: { flexShrink: 1 },
});
