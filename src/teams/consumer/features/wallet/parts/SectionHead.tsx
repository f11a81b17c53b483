import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Row } from '@kit/layout/Row';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

interface Props {
  title: string;
  action?: { text: string; accessibilityLabel?: string; onPress: () => void };
}

export const SectionHead = ({ title, action }: Props) => (
  <Row justifyContent="space-between" style={styles.head}>
    <Heading.Sm style={styles.title}>{title}</Heading.Sm>
    {action && (
      <ButtonLink
        content={action.text}
        accessibilityLabel={action.accessibilityLabel}
        onPress={action.onPress}
        style={styles.action}
      />
    )}
  </Row>
);

const styles = StyleSheet.create({
  head: { gap: 12, minHeight: 28 },
  title: { flexShrink: 1 },
  action: { alignSelf: 'center' },
});
