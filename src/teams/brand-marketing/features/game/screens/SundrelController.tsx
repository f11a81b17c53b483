import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import { isNotFound } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { PageFrame } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { StyleSheet, View } from 'react-native';
import { useGetSundrelDetailQuery } from '../requests';
import { GAME_COLORS } from '../theme';
import { ViewModeProvider } from '../view-mode';
import { SundrelGame } from './SundrelGame';

const SundrelScreenSkeleton = () => (
  <Box flex={1} alignItems="center" justifyContent="center" bg="element/background/surface">
    <ActivityIndicator color="#FFFFFF" />
  </Box>
);

const SundrelErrorScreen = ({ error, onRetry }: { error: unknown; onRetry: () => unknown }) => (
  <PageFrame>
    <View style={styles.error}>
      <ErrorState
        title="Something went wrong"
        text="We couldn't load Sundrel right now. Please try again later."
        onRetry={onRetry}
        error={error}
      />
    </View>
  </PageFrame>
);

function GameNotFound() {
  const { navigateTo } = useZelkNavigation();
  return (
    <PageFrame>
      <View style={styles.error}>
        <EmptyState
          icon="trophy-regular"
          title="This game is no longer available"
          text="The next one is on the Vellora page."
          action={{ label: 'Go to Vellora', onPress: () => navigateTo('VelloraTab') }}
        />
      </View>
    </PageFrame>
  );
}

function Content({ gameId }: { gameId: string }) {
  const {
    currentData: game,
    error,
    refetch,
  } = useGetSundrelDetailQuery({ id: gameId }, { refetchOnMountOrArgChange: true });
  if (!game && isNotFound(error)) return <GameNotFound />;
  if (!game) return error ? <SundrelErrorScreen error={error} onRetry={refetch} /> : <SundrelScreenSkeleton />;
  return (
    <BrandUpdateContainer screenName="Sundrel">
      <ViewModeProvider initialMode={game.userSession ? 'PLAYER' : 'SPECTATOR'}>
        <SundrelGame key={gameId} gameId={gameId} game={game} />
      </ViewModeProvider>
    </BrandUpdateContainer>
  );
}

/** Members with a session play; everybody else watches. */
export default function SundrelController({ route }: ScreenProps<'Sundrel'>) {
  return (
    <ThemeProvider colorOptions={GAME_COLORS}>
      <ZelkSystemBars />
      <Content gameId={route.params.gameId} />
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ error: { flex: 1, justifyContent: 'center', padding: 20 } });
