import type { CorrectAnswer, QuestionResult, RoundResult } from '@core/features/game/types';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { SplitRow } from '@kit/layout/SplitRow';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading, Label } from '@kit/typography/families';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

const GUEST_COLUMN_WIDTH = 100;
/** On small phones the answers need the room. */
const NARROW_GUEST_COLUMN_WIDTH = 52;
const USER_COLUMN_WIDTH = 40;

/** The rank of a response. */
export function IndexBadge({ position }: { position: number }) {
  const { color } = useZelkTheme().newTheme;
  return (
    <LinearGradient
      colors={[color['element/background/container-highest'], color['element/background/container-high']]}
      style={styles.badge}
    >
      <Label.Sm maxFontSizeMultiplier={1.2}>{position}</Label.Sm>
    </LinearGradient>
  );
}

const Mark = ({ isMatch, who }: { isMatch: boolean; who: string }) => (
  <View accessible role="img" aria-label={`${who}: ${isMatch ? 'guessed' : 'missed'}`}>
    <Icon
      token={isMatch ? 'check-bold' : 'x-bold'}
      size="content-xs"
      color={isMatch ? 'validation/foreground/content/success' : 'validation/foreground/content/error'}
    />
  </View>
);

const isAmong = (guesses: QuestionResult['guestGuesses'], { answerOptionId }: CorrectAnswer) =>
  guesses?.some((guess) => guess.answerOptionId === answerOptionId) ?? false;

/** A question's most popular responses, and who guessed them. */
export function QuestionSection({ result, guestName }: { result: QuestionResult; guestName?: string }) {
  const { questionText, correctAnswers, userGuesses, guestGuesses } = result;
  const isNarrow = useWindowDimensions().width < 360;
  const guestColumn = [styles.guest, { width: isNarrow ? NARROW_GUEST_COLUMN_WIDTH : GUEST_COLUMN_WIDTH }];
  const answers = correctAnswers.toSorted((one, other) => one.position - other.position);
  return (
    <Box gap="between-sm">
      <Body.Md>{questionText}</Body.Md>
      <Divider />
      <View style={styles.row}>
        <Secondary.Xs style={styles.text}>Most popular responses</Secondary.Xs>
        {guestName && (
          <Secondary.Xs numberOfLines={1} maxFontSizeMultiplier={1.5} style={guestColumn}>
            {guestName}
          </Secondary.Xs>
        )}
        <Secondary.Xs maxFontSizeMultiplier={1.5} style={styles.user}>
          You
        </Secondary.Xs>
      </View>
      {answers.map((answer) => (
        <View key={answer.answerOptionId} style={styles.row}>
          <IndexBadge position={answer.position} />
          <Body.Sm numberOfLines={1} style={styles.text}>
            {answer.label}
          </Body.Sm>
          {guestName && (
            <View style={guestColumn}>
              <Mark isMatch={isAmong(guestGuesses, answer)} who={guestName} />
            </View>
          )}
          <View style={styles.user}>
            <Mark isMatch={isAmong(userGuesses, answer)} who="You" />
          </View>
        </View>
      ))}
    </Box>
  );
}

/** One round of the score breakdown. */
export const RoundCard = ({ result, index }: { result: RoundResult; index: number }) => (
  <Box gap="between-lg" p="padding-3xl" bg="element/background/surface-context" radius="radius-lg">
    <SplitRow end={<Secondary.Sm tabular>{`+${formatNumber(result.playerRoundScore)} pts`}</Secondary.Sm>}>
      <Heading.Xs>{`Round ${index + 1}`}</Heading.Xs>
    </SplitRow>
    {result.questions.map((question) => (
      <QuestionSection key={question.id} result={question} />
    ))}
  </Box>
);

const styles = StyleSheet.create({
  badge: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1 },
  guest: { alignItems: 'center', textAlign: 'center' },
  user: { width: USER_COLUMN_WIDTH, alignItems: 'center', textAlign: 'center' },
});
