import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

interface Props {
  question: string;
  answer: string;
  onPress: () => void;
}

/** At the foot of a page: the way on for whoever is wrong on it. */
export const FootLink = ({ question, answer, onPress }: Props) => (
  <Box flexDirection="row" alignItems="center" justifyContent="center" flexWrap="wrap" gap="between-xs">
    <Body.Sm color="element/foreground/content/on-surface-alternate">{question}</Body.Sm>
    <ButtonLink content={answer} onPress={onPress} style={styles.answer} />
  </Box>
);

const styles = StyleSheet.create({ answer: { alignSelf: 'center' } });
