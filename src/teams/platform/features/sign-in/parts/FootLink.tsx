import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

interface Props {
  question: string;
  answer: string;
  onPress: () => void;
}

/** A link at the bottom of a page, for members who are on the wrong one. */
export const FootLink = ({ question, answer, onPress }: Props) => (
  <Box
    flexDirection="row"
    alignItems="center"
    justifyContent="center"
    flexWrap="wrap"
    gap="between-xs"
    style={styles.line}
  >
    <Secondary.Sm>{question}</Secondary.Sm>
    <ButtonLink content={answer} onPress={onPress} style={styles.answer} />
  </Box>
);

const styles = StyleSheet.create({ line: { marginTop: 'auto' }, answer: { alignSelf: 'center' } });
