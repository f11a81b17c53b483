import { memberKey } from '@core/features/auth/member-keys';
import type { SundrelGameDetail, SundrelStaticContent } from '@core/features/game/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { resolveServiceUrl } from '@platform/http/service-origin';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useIsFocused } from '@react-navigation/native';
import { type ComponentType, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { useHasRevealClip, useSundrelContent } from '../hooks';
import { type BackgroundConfig, SundrelBackground } from '../parts/SundrelBackground';
import { SundrelPersistentLogo } from '../parts/SundrelPersistentLogo';
import { SundrelToolbar } from '../parts/SundrelToolbar';
import { VideoPreloader } from '../parts/VideoPreloader';
import { VideoPlaybackProvider } from '../playback';
import { useGetSundrelDetailQuery } from '../requests';
import {
  type GamePhase,
  getEntryPosition,
  getMedia,
  inRevealPhase,
  isScreenCurrent,
  type Position,
  type ScreenPhase,
  useGamePhase,
} from '../rules';
import { enterGame, leaveGame, useGamePosition } from '../state';
import { EndGameScreen, PostGameScreen } from './end';
import { IntroScreen, LandingScreen, QuestionScreen, RoundIntroScreen, SundrelGameSubmittedScreen } from './guessing';
import { RevealRoundIntroScreen, RevealRoundScreen, SundrelRevealScoreScreen } from './reveal';

export interface PhaseProps {
  game: SundrelGameDetail;
  gamePhase: GamePhase;
  content?: SundrelStaticContent;
}

const SCREENS: Record<ScreenPhase, ComponentType<PhaseProps> | undefined> = {
  INTRO_ANIMATION: undefined,
  LANDING: LandingScreen,
  INTRO: IntroScreen,
  ROUND_INTRO: RoundIntroScreen,
  QUESTION: QuestionScreen,
  LOCKED_IN: SundrelGameSubmittedScreen,
  REVEAL_ROUND_INTRO: RevealRoundIntroScreen,
  REVEAL_ROUND: RevealRoundScreen,
  REVEAL_SCORE: SundrelRevealScoreScreen,
  END_GAME: EndGameScreen,
  POST_GAME: PostGameScreen,
};

/** Ends once the game is over; before it opens, little happens. */
function getPollingInterval(gamePhase: GamePhase): number {
  if (gamePhase === 'FINALIZED') return 0;
  return gamePhase === 'PRE_GAME' ? 10_000 : 3000;
}

function getBackground({ media, rounds }: SundrelGameDetail, { phase, roundIndex }: Position): BackgroundConfig {
  const isReveal = phase === 'REVEAL_ROUND_INTRO' || phase === 'REVEAL_ROUND' || phase === 'REVEAL_SCORE';
  const medium = getMedia(media, isReveal ? rounds[roundIndex]?.id : undefined);
  if (!medium) return { type: 'none' };
  const { videoUrl, imageUrl: stillUrl } = medium;
  // The clips are silent, and a muted one leaves the member's music alone.
  const video = { type: 'video', videoUrl, stillUrl, muted: true } as const;
  if (phase === 'LANDING' || phase === 'INTRO_ANIMATION') return { ...video, scrim: 'landing', repeat: true };
  if (phase === 'REVEAL_ROUND') return { ...video, scrim: 'reveal-round' };
  return stillUrl ? { type: 'blurred-image', imageUrl: stillUrl } : { type: 'none' };
}

/** The clip of the next round to be revealed, while nothing else plays. */
function getNextClip({ media, rounds }: SundrelGameDetail, { phase, roundIndex }: Position): string | undefined {
  if (phase === 'REVEAL_ROUND_INTRO') return getMedia(media, rounds[roundIndex]?.id)?.videoUrl;
  const next = phase === 'REVEAL_SCORE' && rounds[roundIndex + 1];
  return next ? getMedia(media, next.id)?.videoUrl : undefined;
}

const STORAGE_KEY = 'sundrel.position';

type StoredPosition = Position & { gameId: string };

/** Everybody watches the reveal at their own pace, so only the device knows how far it is. */
function readStoredPosition({ id, rounds }: SundrelGameDetail, gamePhase: GamePhase): Position | undefined {
  const stored = zelkStorage.getObject<StoredPosition>(STORAGE_KEY);
  if (!inRevealPhase(gamePhase) || stored?.gameId !== id || !rounds[stored.roundIndex]) return undefined;
  return isScreenCurrent(gamePhase, stored.phase) ? stored : undefined;
}

/** Brings the member to where the game is, now and whenever the service moves on. */
function useFollowGame(game: SundrelGameDetail, gamePhase: GamePhase) {
  const dispatch = useAppDispatch();
  const { phase, roundIndex, goTo } = useGamePosition();
  const [entry] = useState(() => readStoredPosition(game, gamePhase) ?? getEntryPosition(gamePhase, game));
  const hasIntro = entry.phase === 'LANDING';
  const catchUp = () => goTo(getEntryPosition(gamePhase, game));

  const enter = useEffectEvent(() => {
    dispatch(enterGame(game.rounds.length));
    if (!hasIntro) goTo(entry);
  });
  // Ahead of the logo's effect, which moves the game on at once when there is no motion.
  useLayoutEffect(() => {
    enter();
    return () => void dispatch(leaveGame());
  }, [dispatch]);

  const isCurrent = isScreenCurrent(gamePhase, phase);
  const onOutdated = useEffectEvent(catchUp);
  useEffect(() => {
    if (!isCurrent) onOutdated();
  }, [isCurrent]);

  useEffect(() => {
    if (!inRevealPhase(gamePhase) || phase === 'INTRO_ANIMATION') return;
    // A winner who has claimed the prize still gets to the score, the answers and the other winners.
    const resumed = phase === 'POST_GAME' ? 'END_GAME' : phase;
    const position = { gameId: game.id, phase: resumed, roundIndex } satisfies StoredPosition;
    zelkStorage.setObject(memberKey(STORAGE_KEY), position);
  }, [game.id, gamePhase, phase, roundIndex]);

  return { position: { phase, roundIndex }, hasIntro, finishIntro: catchUp };
}

export function SundrelGame({ gameId, game }: { gameId: string; game: SundrelGameDetail }) {
  const isFocused = useIsFocused();
  const gamePhase = useGamePhase(game);
  useGetSundrelDetailQuery(
    { id: gameId },
    { pollingInterval: isFocused ? getPollingInterval(gamePhase) : 0, skipPollingIfUnfocused: true },
  );
  const { content } = useSundrelContent(gameId);
  const { position, hasIntro, finishIntro } = useFollowGame(game, gamePhase);
  const { phase, roundIndex } = position;
  const Screen = SCREENS[phase];
  const hasClip = useHasRevealClip(game);
  const isMotionReduced = useReducedMotion();
  const nextClip = isMotionReduced ? undefined : getNextClip(game, position);
  const hasOwnButton = phase === 'REVEAL_SCORE' || (phase === 'REVEAL_ROUND' && !hasClip);
  const isLanding = phase === 'INTRO_ANIMATION' || phase === 'LANDING';

  return (
    <VideoPlaybackProvider>
      <SundrelBackground config={getBackground(game, position)} isPaused={!isFocused}>
        {Screen && <Screen key={`${phase}-${roundIndex}`} game={game} gamePhase={gamePhase} content={content} />}
        <SundrelToolbar hasLogo={!isLanding} canSkip={!hasOwnButton} />
        {nextClip && <VideoPreloader key={nextClip} videoUrl={resolveServiceUrl(nextClip)} />}
        {hasIntro && <SundrelPersistentLogo visible={isLanding} onIntroComplete={finishIntro} />}
      </SundrelBackground>
    </VideoPlaybackProvider>
  );
}
