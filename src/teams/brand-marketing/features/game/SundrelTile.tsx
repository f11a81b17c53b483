/*
 * Invites the member into the current Sundrel game with words that follow its progress.
 * SundrelTile subscribes to the current game twice, once to hold the data and once to refresh it
 * while the screen has focus, and passes the game to Tile. Tile adds the member's own progress
 * while guessing is open, and getInvitation turns status, progress and time into a line of text
 * and an action. Pressing anywhere on the tile records the event and opens that game.
 */
import type { SundrelGameSummary } from '@core/features/game/types';
import { trackVelloraTab } from '@core/features/member-day/events';
import { getTimeLeftBeforeClose } from '@core/features/placements/slots/extractors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useTimestamp } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Strong } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useIsFocused } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { SundrelLogo } from './parts/SundrelLogo';
import { useGetCurrentSundrelGameQuery, useGetSundrelDetailQuery } from './requests';
import { getEntryPosition, getGamePhase, inRevealPhase } from './rules';
import { GAME_COLORS } from './theme';

/** The status changes while a game runs. */
const POLLING_INTERVAL = 10_000;

/**
 * The first match wins, so the case for a member who has finished guessing must stand before the
 * plain open one. A phase that none of the checks catch is treated as a game yet to start.
 */
function getInvitation(
  { status, guessingOpensAt }: SundrelGameSummary,
  hasGuessed: boolean,
  now: number,
): [text: string, action: string] {
  const phase = getGamePhase({ status });
  if (phase === 'GUESSING_OPEN' && hasGuessed) return ['Your guesses are locked in', 'Take a look'];
  if (phase === 'GUESSING_OPEN') return ['Guess what members said and win', 'Play now'];
  if (phase === 'GUESSING_LOCKED') return ['The reveal is about to start', 'Join in'];
  if (phase === 'FINALIZED') return ['The winners are in', 'See the results'];
  if (inRevealPhase(phase)) return ['The reveal is on', 'Watch it live'];
  // The helper is named for closing times, but here it measures the time until guessing opens.
  // When it returns nothing, the text says "soon" instead of a duration.
  const timeLeft = getTimeLeftBeforeClose(now, guessingOpensAt);
  return [timeLeft ? `The next game starts in ${timeLeft}` : 'The next game starts soon', 'Take a look'];
}

function Tile({ game }: { game: SundrelGameSummary }) {
  const { navigateTo } = useZelkNavigation();
  const phase = getGamePhase(game);
  // Progress changes the words only while guessing is open, so the detail isn't requested in other
  // phases.
  const { currentData: progress } = useGetSundrelDetailQuery({ id: game.id }, { skip: phase !== 'GUESSING_OPEN' });
  // Until progress has loaded this is false, and the tile says "Play now" even to a member who has
  // finished. With two questions of one guess each, one answer keeps it false and two make it
  // true.
  const hasGuessed = progress !== undefined && getEntryPosition(phase, progress).phase === 'LOCKED_IN';
  // The clock renders the tile again every 15 seconds, so the countdown moves on even when no new
  // data arrives.
  const [text, action] = getInvitation(game, hasGuessed, useTimestamp({ every: 15_000 }));
  function open() {
    trackVelloraTab('OPENED_SUNDREL_GAME');
    navigateTo('Sundrel', { gameId: game.id });
  }
  // The layers are drawn in this order: the image if there is one, the dark gradient over it, then
  // the logo and texts on top. Moving the gradient further down would darken the texts too.
  return (
    <PressTarget onPress={open} pressedStyle={styles.pressed} style={styles.tile} testID="sundrel-tile">
      {game.imageUrl && (
        <CoreImage
          source={{ uri: game.imageUrl }}
          alt=""
          contentPosition={{ top: '40%' }}
          style={StyleSheet.absoluteFill}
        />
      )}
      <LinearGradient colors={SCRIM} style={StyleSheet.absoluteFill} />
      <SundrelLogo />
      <View style={styles.texts}>
        <Strong.Sm>{text}</Strong.Sm>
        <View style={styles.action}>
          <Label.Md color="action/foreground/content/context">{action}</Label.Md>
          <Icon token="arrow-right-bold" size="content-2xs-h" color="action/foreground/content/context" />
        </View>
      </View>
    </PressTarget>
  );
}

/** Leads to the member day's trivia game and says how far it is. Draws nothing while there is no game to open. */
export default function SundrelTile() {
  // Losing focus makes the second query skip, which also stops its polling. Regaining it ends the
  // skip, and refetchOnMountOrArgChange then sends a request although the game is already cached.
  const isFocused = useIsFocused();
  const { data: game } = useGetCurrentSundrelGameQuery();
  // Coming back from the game loads it again, since the member has just changed how far it is. A query of its own, because
  // a skipped one has no data, and the page would jump.
  useGetCurrentSundrelGameQuery(undefined, {
    skip: !isFocused,
    refetchOnMountOrArgChange: true,
    pollingInterval: POLLING_INTERVAL,
    skipPollingIfUnfocused: true,
  });
  // Covers the first load as well as an answer without a game.
  if (!game) return null;
  return (
    <ThemeProvider colorOptions={GAME_COLORS}>
      <Tile game={game} />
    </ThemeProvider>
  );
}

/**
 * The last two hex digits are opacity: 66 is 102 of 255, or 40%, and E6 is 230 of 255, or 90%. The
 * gradient runs from top to bottom by default, so it is darkest behind the texts.
 */
const SCRIM = ['#1B0A1666', '#1B0A16E6'] as const;

/**
 * The image and gradient fill the tile absolutely, so overflow has to be hidden for the rounded
 * corners to clip them. The background color shows while there is no image.
 */
const styles = StyleSheet.create({
  tile: {
    minHeight: 168,
    padding: 20,
    gap: 24,
    justifyContent: 'space-between',
    alignItems: 'flex-start',
    borderRadius: 24,
    overflow: 'hidden',
    backgroundColor: '#3A1230',
  },
  pressed: { opacity: 0.85 },
  texts: { gap: 6 },
  action: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
