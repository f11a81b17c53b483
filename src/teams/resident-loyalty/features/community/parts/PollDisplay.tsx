import { useTask } from '@app/shared/tasks/use-task';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { countOf } from '../format';
import type { PollOptionState, PollVoteState } from '../types';

const resultOf = ({ percentage, voteCount }: PollOptionState) => `${percentage}% • ${countOf(voteCount, 'vote')}`;

interface BarProps {
  option: PollOptionState;
  displayResults: boolean;
  /** Resolves once the vote was counted. */
  onVote?: (optionId: string) => unknown;
}

export function PollOptionBar({ option, displayResults, onVote }: BarProps) {
  const { color, radius } = useZelkTheme().newTheme;
  const { isRunning, run } = useTask();
  return (
    <PressTarget
      isBusy={isRunning}
      isDisabled={option.isOwnVote || !onVote}
      aria-pressed={option.isOwnVote}
      onPress={() => void run(() => onVote?.(option.id))}
      style={[
        styles.bar,
        { backgroundColor: color['element/background/container-highest'], borderRadius: radius['radius-md'] },
        isRunning && styles.sending,
      ]}
      pressedStyle={styles.pressed}
    >
      {displayResults && (
        <View
          style={[
            styles.fill,
            { width: `${option.percentage}%`, backgroundColor: color['action/foreground/contour/outline-secondary'] },
          ]}
        />
      )}
      <View style={styles.text}>
        <Strong.Xs numberOfLines={2}>{option.text}</Strong.Xs>
        {displayResults && (
          <Secondary.Xs color="element/foreground/content/on-surface">{resultOf(option)}</Secondary.Xs>
        )}
      </View>
      {option.isOwnVote && <Icon token="check-circle-fill" size="content-sm" />}
    </PressTarget>
  );
}

interface Props {
  pollVoteState: PollVoteState;
  showResults: boolean;
  onVote?: (pollId: string, optionId: string) => unknown;
  showQuestion?: boolean;
}

export function PollDisplay({ pollVoteState, showResults, onVote, showQuestion = true }: Props) {
  const { pollId, question, options, totalVotes, hasVoted, allowMultipleAnswers, isClosed } = pollVoteState;
  const votes = countOf(totalVotes, 'vote');
  const displayResults = showResults || (hasVoted && !allowMultipleAnswers);
  const chosen = options.filter(({ isOwnVote }) => isOwnVote);
  const choice = chosen.map(({ id }) => id).join();
  // Said once, as it was then: others go on voting.
  const [result, setResult] = useState({ id: choice, text: '' });
  if (displayResults && choice !== result.id) {
    setResult({ id: choice, text: chosen.map((option) => `${option.text}: ${resultOf(option)}`).join(', ') });
  }
  return (
    <Box gap="between-sm" role="group" aria-label={question || 'Poll'}>
      {showQuestion && question !== '' && <Body.Md>{question}</Body.Md>}
      {options.map((option) => (
        <PollOptionBar
          key={option.id}
          option={option}
          displayResults={displayResults}
          onVote={onVote && ((optionId) => onVote(pollId, optionId))}
        />
      ))}
      <Secondary.Xs color={SECONDARY_COLOR}>{isClosed ? `${votes} • Voting has ended` : votes}</Secondary.Xs>
      <SpokenMessage {...result} />
    </Box>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 14,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.8 },
  sending: { opacity: 0.5 },
  fill: { position: 'absolute', left: 0, top: 0, bottom: 0 },
  text: { flex: 1 },
});
