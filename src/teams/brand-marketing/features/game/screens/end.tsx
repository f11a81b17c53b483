import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { Announcement } from '@kit/typography/Announcement';
import { Display, Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSundrelClaimPrize } from '../hooks';
import { Countdown } from '../parts/Countdown';
import { GameCollaboration } from '../parts/GameCollaboration';
import { GameScreen } from '../parts/GameScreen';
import { GradientIcon } from '../parts/GradientIcon';
import { PrizeCardSection } from '../parts/PrizeCardSection';
import { ScoreBreakdownSheet } from '../parts/ScoreBreakdownSheet';
import { ScoreWinnerHeader } from '../parts/ScoreWinnerHeader';
import { formatPrizesDisplayName, getSectionContent } from '../rules';
import { useGamePosition } from '../state';
import { useViewMode } from '../view-mode';
import type { PhaseProps } from './SundrelGame';

function FinalScore({ game, content }: Pick<PhaseProps, 'game' | 'content'>) {
  const sheet = useRef<SheetHandle>(null);
  const { results } = game;
  if (!results) return null;
  const total = results.reduce((sum, { playerRoundScore }) => sum + playerRoundScore, 0);
  const percentile = game.userSession?.percentile ?? 0;
  const header = getSectionContent(content, 'how_you_stacked_up_header');
  return (
    <Box alignItems="center" gap="between-sm">
      <Secondary.Md>{header?.title ?? 'How you stacked up'}</Secondary.Md>
      <Display.Md
        isHeading={false}
        color="action/foreground/content/context"
      >{`${formatNumber(total)} pts`}</Display.Md>
      {percentile >= 50 && <Secondary.Md>{`You beat ${percentile}% of players`}</Secondary.Md>}
      <Button
        content="See your answers"
        color="secondary"
        size="small"
        onPress={() => sheet.current?.open()}
        style={styles.button}
      />
      <ScoreBreakdownSheet ref={sheet} results={results} content={content} />
    </Box>
  );
}

/** Waits for the winners, then shows them with the member's own result. */
export function EndGameScreen({ game, gamePhase, content }: PhaseProps) {
  const { roundIndex, goTo } = useGamePosition();
  const goBack = useGoBack();
  const isPlayer = useViewMode() === 'PLAYER';
  const showReceipt = useReceipt();
  const { handleClaimPrize, isClaimLoading, claimError } = useSundrelClaimPrize(game.id, () =>
    showReceipt('Your prize is claimed', () => goTo({ phase: 'POST_GAME', roundIndex })),
  );
  const { isWinner = false, isPrizeClaimed = false } = game.userSession ?? {};
  const isFinal = gamePhase === 'FINALIZED';
  const canClaim = isFinal && isWinner && !isPrizeClaimed;
  const labels = getSectionContent(content, 'cta_labels');
  const winners = getSectionContent(content, 'sundrel_winners_header');
  const loser = getSectionContent(content, 'sundrel_non_winner');

  return (
    <GameScreen
      cta={
        canClaim
          ? {
              label: labels?.claim ?? 'Claim my prize',
              onPress: () => void handleClaimPrize(),
              isLoading: isClaimLoading,
              error: claimError,
            }
          : { label: labels?.done ?? 'Done', onPress: goBack }
      }
    >
      {isFinal ? (
        game.totalWinners !== undefined && (
          <ScoreWinnerHeader totalWinners={game.totalWinners} label={winners?.title ?? 'winners this month'} />
        )
      ) : (
        <Countdown
          title={getSectionContent(content, 'winners_countdown_header')?.title ?? 'Winners are announced in'}
          to={game.winnersAt}
        />
      )}
      {isPlayer && isFinal && isWinner && (
        <PrizeCardSection prizes={game.prizes} content={content} isClaimed={isPrizeClaimed} />
      )}
      {isPlayer && isFinal && !isWinner && (
        <View style={styles.centered}>
          <Heading.Lg>{loser?.title ?? 'Not this time'}</Heading.Lg>
          <Announcement isNews>{loser?.title ?? 'Not this time'}</Announcement>
          <Secondary.Md style={styles.text}>{loser?.subtitle}</Secondary.Md>
        </View>
      )}
      {isPlayer && <FinalScore game={game} content={content} />}
      <GameCollaboration content={content} />
    </GameScreen>
  );
}

/** Confirms a claimed prize. */
export function PostGameScreen({ game, content }: PhaseProps) {
  const goBack = useGoBack();
  const confirmation = getSectionContent(content, 'sundrel_winner_confirmation');
  const title = confirmation?.title ?? 'Your prize is claimed';
  const label = getSectionContent(content, 'cta_labels')?.done ?? 'Done';
  return (
    <GameScreen cta={{ label, onPress: goBack }}>
      <View style={styles.centered}>
        <GradientIcon token="trophy-fill" size={68} />
        <Heading.Lg style={styles.text}>{title}</Heading.Lg>
        <Announcement isNews>{title}</Announcement>
        <Heading.Md color="action/foreground/content/context" style={styles.text}>
          {formatPrizesDisplayName(game.prizes)}
        </Heading.Md>
        <Secondary.Md style={styles.text}>{confirmation?.subtitle}</Secondary.Md>
      </View>
    </GameScreen>
  );
}

const styles = StyleSheet.create({
  centered: { alignItems: 'center', gap: 12 },
  text: { textAlign: 'center' },
  button: { alignSelf: 'center', marginTop: 4 },
});
