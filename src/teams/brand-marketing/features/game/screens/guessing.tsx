import { getErrorMessage, isRefusal } from '@core/services/errors/error-checks';
import { ownValue } from '@core/services/utilities/own-value';
import { Badge } from '@kit/controls/badges/Badge';
import { Secondary } from '@kit/screen/text';
import { showErrorBanner } from '@kit/toasts/banners';
import { Announcement } from '@kit/typography/Announcement';
import { Body, Display, Heading } from '@kit/typography/families';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AnswerChoicesGrid } from '../parts/AnswerChoicesGrid';
import { Countdown } from '../parts/Countdown';
import { GameScreen } from '../parts/GameScreen';
import { GradientIcon } from '../parts/GradientIcon';
import { Instructions, MeetHostAndGuest } from '../parts/instructions';
import { useSendSundrelGuessesMutation } from '../requests';
import {
  formatPrizesDisplayName,
  getAnswerOptions,
  getOpenRoundIndex,
  getRoundPoints,
  getSectionContent,
} from '../rules';
import { useGamePosition } from '../state';
import { useViewMode } from '../view-mode';
import type { PhaseProps } from './SundrelGame';

const RevealCountdown = ({ game, content }: Pick<PhaseProps, 'game' | 'content'>) =>
  game.revealOpensAt && (
    <Countdown
      title={getSectionContent(content, 'scores_live_header')?.title ?? 'The reveal starts in'}
      to={game.revealOpensAt}
    />
  );

/** Guessing may take all day, and its end is known only when it is near. */
const SpectatorNotice = (props: Pick<PhaseProps, 'game' | 'content'>) => (
  <>
    <Secondary.Md style={styles.text}>Members are guessing now. Come back for the reveal.</Secondary.Md>
    <RevealCountdown {...props} />
  </>
);

/** Large text reaches up to the brightest part of the picture. */
const TEXT_SHADE = ['#1B0A1600', '#1B0A16CC', '#1B0A16CC', '#1B0A1600'] as const;

export function LandingScreen({ game, gamePhase, content }: PhaseProps) {
  const { goTo } = useGamePosition();
  const isPlayer = useViewMode() === 'PLAYER';
  const isOpen = gamePhase === 'GUESSING_OPEN';
  const canPlay = isOpen && isPlayer;
  const label = getSectionContent(content, 'cta_labels')?.start ?? 'Let’s play';
  return (
    <GameScreen
      align="flex-end"
      cta={canPlay ? { label, onPress: () => goTo({ phase: 'INTRO', roundIndex: 0 }), fadeInDelay: 300 } : undefined}
    >
      <View style={styles.centered}>
        <LinearGradient colors={TEXT_SHADE} locations={[0, 0.15, 0.85, 1]} style={styles.shade} />
        <Heading.Lg style={styles.text}>
          {getSectionContent(content, 'landing_sub_header')?.title ?? 'Guess what members said'}
        </Heading.Lg>
        {!isOpen && <Countdown title="The game starts in" to={game.guessingOpensAt} />}
        {isOpen && !canPlay && <SpectatorNotice game={game} content={content} />}
      </View>
    </GameScreen>
  );
}

export function IntroScreen({ game, content }: PhaseProps) {
  const { goTo } = useGamePosition();
  const label = getSectionContent(content, 'cta_labels')?.play ?? 'Start round 1';
  return (
    <GameScreen align="flex-start" cta={{ label, onPress: () => goTo({ phase: 'ROUND_INTRO', roundIndex: 0 }) }}>
      <Announcement isNews>How to win</Announcement>
      <Instructions content={getSectionContent(content, 'how_to_win')} />
      {game.prizes.length > 0 && (
        <View style={styles.prize}>
          <GradientIcon token="gift-fill" size={32} />
          <Body.Md style={styles.fill}>{`Win ${formatPrizesDisplayName(game.prizes)}`}</Body.Md>
        </View>
      )}
      <MeetHostAndGuest
        title={getSectionContent(content, 'meet_host_and_guest_header')?.title}
        host={game.host}
        guest={game.guest}
      />
    </GameScreen>
  );
}

export function RoundIntroScreen({ game, content }: PhaseProps) {
  const { roundIndex, goTo } = useGamePosition();
  const round = game.rounds[roundIndex];
  const points = getRoundPoints(round?.basePoints, roundIndex);
  return (
    <GameScreen cta={{ label: 'I’m ready', onPress: () => goTo({ phase: 'QUESTION', roundIndex }), fadeInDelay: 400 }}>
      <View style={styles.centered}>
        <Secondary.Md>{getSectionContent(content, 'round_intro_header')?.title}</Secondary.Md>
        <Display.Md>{`Round ${roundIndex + 1}`}</Display.Md>
        <Heading.Lg style={styles.text}>{round?.title}</Heading.Lg>
        <Announcement isNews>{`Round ${roundIndex + 1}: ${round?.title ?? ''}`}</Announcement>
        {points !== null && <Badge content={`${points} points a match`} color="context" style={styles.badge} />}
      </View>
    </GameScreen>
  );
}

const NOT_SAVED = 'We couldn’t save your guesses. Please try again.';
const TOO_LATE = 'Guessing just closed, so these guesses don’t count.';

const describeFailure = (error: unknown) => getErrorMessage(error, isRefusal(error) ? TOO_LATE : NOT_SAVED);

const DIFFICULTIES = { easy: 'Easy', medium: 'Medium', hard: 'Hard' };

export function QuestionScreen({ game, content }: PhaseProps) {
  const { roundIndex, goTo } = useGamePosition();
  const [sendGuesses, { isLoading, error }] = useSendSundrelGuessesMutation();
  const [selected, setSelected] = useState<Record<string, string[]>>({});
  const round = game.rounds[roundIndex];
  const guesses = game.userSession?.guesses ?? {};
  const number = round?.questions.findIndex(({ id }) => !guesses[id]) ?? -1;
  const question = round?.questions[number];

  const hasOpenQuestion = question !== undefined;
  const finishRound = useEffectEvent(() => {
    const next = getOpenRoundIndex(game);
    goTo(next < 0 ? { phase: 'LOCKED_IN', roundIndex } : { phase: 'ROUND_INTRO', roundIndex: next });
  });
  useEffect(() => {
    if (!hasOpenQuestion) finishRound();
  }, [hasOpenQuestion]);
  if (!round || !question) return null;

  const { id, questionText, guessCount, difficulty } = question;
  const level = ownValue(DIFFICULTIES, difficulty);
  const picked = selected[id] ?? [];
  const left = guessCount - picked.length;

  async function lockIn() {
    const answer = await sendGuesses({ id: game.id, questionId: id, answerOptionIds: picked });
    if (answer.error) showErrorBanner(describeFailure(answer.error));
  }

  const label = getSectionContent(content, 'cta_labels')?.lock_in ?? 'Lock in my guesses';
  return (
    <GameScreen
      // The pressed button goes with its question, which leads a browser's focus to the next one.
      key={id}
      align="space-between"
      cta={{
        label,
        onPress: () => void lockIn(),
        offReason: left > 0 && `Pick ${left}${picked.length > 0 ? ' more' : ''}`,
        isLoading,
        error: error && describeFailure(error),
      }}
    >
      <View style={styles.question}>
        <View style={styles.row}>
          <Secondary.Sm
            style={{ flexShrink: 1 }}
          >{`Round ${roundIndex + 1} · Question ${number + 1} of ${round.questions.length}`}</Secondary.Sm>
          {level && <Badge content={level} color="context" size="small" />}
        </View>
        <Heading.Lg>{questionText}</Heading.Lg>
        <Announcement isNews>{questionText}</Announcement>
      </View>
      <AnswerChoicesGrid
        key={id}
        options={getAnswerOptions(round, question)}
        selected={picked}
        guessCount={guessCount}
        isDisabled={isLoading}
        onChange={(next) => setSelected({ [id]: next })}
        accessibilityLabel={questionText}
      />
    </GameScreen>
  );
}

export function SundrelGameSubmittedScreen({ game, content }: PhaseProps) {
  const header = getSectionContent(content, 'guesses_locked_header');
  // Whoever joined may have been too late to guess.
  const hasGuessed = Object.keys(game.userSession?.guesses ?? {}).length > 0;
  const title = hasGuessed ? (header?.title ?? 'Your guesses are') : 'Guesses are locked';
  const subtitle = hasGuessed ? header?.subtitle : undefined;
  return (
    <GameScreen>
      <View style={styles.centered}>
        <GradientIcon token="check-circle-bold" size={68} />
        <Heading.Lg style={styles.text}>{title}</Heading.Lg>
        {subtitle && <Heading.Lg color="action/foreground/content/context">{subtitle}</Heading.Lg>}
        <Announcement isNews>{`${title} ${subtitle ?? ''}`}</Announcement>
      </View>
      <RevealCountdown game={game} content={content} />
    </GameScreen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  centered: { alignItems: 'center', gap: 12 },
  text: { textAlign: 'center' },
  // From one side of the screen to the other, however wide it is.
  shade: { position: 'absolute', top: -32, bottom: -16, left: '-100%', right: '-100%' },
  badge: { alignSelf: 'center' },
  question: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  prize: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
