import type { QuestionResult, RoundResult } from '@core/features/game/types';
import { formatNumber } from '@core/services/format/shared-formatters';
import { pluralizeUnit } from '@core/services/text/words';
import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { Body, Display, Heading } from '@kit/typography/families';
import { triggerHaptic } from '@platform/haptics';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useHasRevealClip, useRevealToolbarSkip } from '../hooks';
import { IndexBadge, QuestionSection } from '../parts/answers';
import { Entrance } from '../parts/Entrance';
import { GameScreen } from '../parts/GameScreen';
import { ScoreWinnerHeader } from '../parts/ScoreWinnerHeader';
import { useVideoEndTransition, useVideoTimedEvents } from '../playback';
import { useGamePosition } from '../state';
import { useViewMode } from '../view-mode';
import type { PhaseProps } from './SundrelGame';

const ROUND_INTRO_MS = 2500;

/** Goes on to the round's video by itself. */
export function RevealRoundIntroScreen({ game }: PhaseProps) {
  const { roundIndex, goTo } = useGamePosition();
  const goOn = useEffectEvent(() => goTo({ phase: 'REVEAL_ROUND', roundIndex }));
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    const timer = setTimeout(() => goOn(), ROUND_INTRO_MS);
    return () => clearTimeout(timer);
  }, [isFocused]);
  return (
    <GameScreen>
      <Entrance offset={24} style={styles.centered}>
        <Secondary.Md style={styles.text}>Here’s what members said</Secondary.Md>
        <Display.Md>{`Round ${roundIndex + 1}`}</Display.Md>
        <Heading.Lg style={styles.text}>{game.rounds[roundIndex]?.title}</Heading.Lg>
        <Announcement isNews>{`What members said in round ${roundIndex + 1}`}</Announcement>
      </Entrance>
    </GameScreen>
  );
}

/** The responses appear with the video, the most popular one last. */
function RevealedAnswers({ result, isRevealed }: { result: QuestionResult; isRevealed: (id: string) => boolean }) {
  const { id, questionText, correctAnswers, userGuesses } = result;
  const answers = correctAnswers.toSorted((one, other) => one.position - other.position);
  return (
    <Box gap="between-sm" p="padding-3xl" bg="element/background/surface-context" radius="radius-lg">
      <Strong.Xxs>{questionText}</Strong.Xxs>
      {answers.map(({ answerOptionId, position, label, revealAtSecs }) => {
        // Without a time it would stay hidden, and whoever only watches gets no other look at the answers.
        const isShown = typeof revealAtSecs !== 'number' || isRevealed(`${id}/${answerOptionId}`);
        const isMatch = isShown && userGuesses.some((guess) => guess.answerOptionId === answerOptionId);
        return (
          <View key={answerOptionId} style={styles.answer}>
            <IndexBadge position={position} />
            {isShown ? (
              <Entrance style={styles.fill}>
                <Body.Md weight={isMatch ? 'emphasis' : undefined}>{label}</Body.Md>
              </Entrance>
            ) : (
              <View aria-hidden style={styles.fill}>
                <Secondary.Md>• • •</Secondary.Md>
              </View>
            )}
            <Announcement>{isShown && `${position}. ${label}${isMatch ? '. You guessed it' : ''}`}</Announcement>
            {isMatch && (
              <View accessible role="img" aria-label="You guessed it">
                <Icon token="check-circle-fill" size="content-md" color="validation/foreground/content/success" />
              </View>
            )}
          </View>
        );
      })}
    </Box>
  );
}

export function RevealRoundScreen({ game }: PhaseProps) {
  const { roundIndex } = useGamePosition();
  const hasClip = useHasRevealClip(game);
  const skip = useRevealToolbarSkip();
  const [revealed, setRevealed] = useState<string[]>([]);
  const questions = game.results?.[roundIndex]?.questions ?? [];
  useVideoEndTransition();
  useVideoTimedEvents(
    questions.flatMap(({ id, correctAnswers, userGuesses }) =>
      correctAnswers.map(({ answerOptionId, revealAtSecs = null }) => ({
        id: `${id}/${answerOptionId}`,
        timestampSecs: revealAtSecs,
        onTrigger(event: string) {
          setRevealed((earlier) => [...earlier, event]);
          if (userGuesses.some((guess) => guess.answerOptionId === answerOptionId)) triggerHaptic('impactMedium');
        },
      })),
    ),
  );
  return (
    <GameScreen align="flex-end" cta={!hasClip && skip ? { label: 'Continue', onPress: skip } : undefined}>
      <View {...liveRegion} style={styles.questions}>
        {questions.map((result) => (
          <RevealedAnswers key={result.id} result={result} isRevealed={(id) => !hasClip || revealed.includes(id)} />
        ))}
      </View>
    </GameScreen>
  );
}

const ScoreHeroSection = ({ result, roundIndex }: { result: RoundResult; roundIndex: number }) => (
  <View style={styles.centered}>
    <Secondary.Md>{`Your score in round ${roundIndex + 1}`}</Secondary.Md>
    <Display.Md isHeading={false} color="action/foreground/content/context">
      {`+${formatNumber(result.playerRoundScore)}`}
    </Display.Md>
    <Announcement isNews>{`${formatNumber(result.playerRoundScore)} points in round ${roundIndex + 1}`}</Announcement>
  </View>
);

const AnswerBreakdownSection = ({ result, guestName }: { result: RoundResult; guestName?: string }) => (
  <Box gap="between-2xl" p="padding-3xl" bg="element/background/surface-context" radius="radius-lg">
    {result.questions.map((question) => (
      <QuestionSection key={question.id} result={question} guestName={guestName} />
    ))}
  </Box>
);

export function SundrelRevealScoreScreen({ game }: PhaseProps) {
  const { roundIndex, isLastRound } = useGamePosition();
  const goOn = useRevealToolbarSkip();
  const isPlayer = useViewMode() === 'PLAYER';
  const result = game.results?.[roundIndex];
  return (
    <GameScreen cta={goOn && { label: isLastRound ? 'See the final results' : 'Next round', onPress: goOn }}>
      {result && (
        <Entrance duration={400} style={styles.score}>
          {isPlayer && <ScoreHeroSection result={result} roundIndex={roundIndex} />}
          {result.totalWinners !== undefined && (
            <Entrance delay={400} duration={400} offset={24}>
              <ScoreWinnerHeader
                totalWinners={result.totalWinners}
                label={`${pluralizeUnit({ count: result.totalWinners, singularUnitName: 'member' })} matched every answer`}
              />
            </Entrance>
          )}
          <Entrance delay={1200} duration={400} offset={24}>
            <AnswerBreakdownSection result={result} guestName={game.guest?.name.split(' ')[0]} />
          </Entrance>
        </Entrance>
      )}
    </GameScreen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  centered: { alignItems: 'center', gap: 12 },
  text: { textAlign: 'center' },
  questions: { gap: 12 },
  answer: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 28 },
  score: { gap: 24, paddingBottom: 32 },
});
