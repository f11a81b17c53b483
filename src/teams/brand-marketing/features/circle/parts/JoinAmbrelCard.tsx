/*
 * Shows a card that leads into the circle, worded for members, applicants and everyone else. The
 * membership query feeds all of it: the texts, the error report, the renewed request while an
 * application is pending, and the retry when the card is pressed after a failure. The card doesn't
 * show the failure until a press has tried again in vain.
 */
import { useAuth } from '@core/features/auth/selectors';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { handleError } from '@core/services/errors/handle-error';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useAppState } from '@core/services/utilities/use-app-state';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { AmbrelTrackingEvents } from '../events';
import { hasNon404Error } from '../rules';
import { useIsAmbrel } from '../use-membership';

/**
 * Membership is tested first, so a member whose status still reads PENDING gets the members' text.
 * Any other status, or none, gets the invitation.
 */
function getTexts({ isStillAmbrel, applicationStatus }: ReturnType<typeof useIsAmbrel>) {
  if (isStillAmbrel) return { title: 'Ambrel', note: 'New stories and gifts from your neighborhood' };
  if (applicationStatus === 'PENDING') return { title: 'Ambrel', note: 'Your application is in review' };
  return { title: 'Get to know Ambrel', note: 'The members’ circle behind the best doors in town' };
}

/** Invites the member to the circle; its members find their way back through it. */
export function JoinAmbrelCard() {
  const { isAuthenticated } = useAuth();
  const { moveOnTo } = useZelkNavigation();
  const membership = useIsAmbrel({ isAuthenticated });
  const { error, isReady, isFetching, refetch, applicationStatus } = membership;
  // A lost connection is nothing to report, and the page behind the card says it.
  const hasFailed = hasNon404Error(error);
  const isPending = applicationStatus === 'PENDING';

  // Runs again only when hasFailed or the error object changes, so one failure isn't reported anew
  // on each render, while a different error from a later attempt is.
  useEffect(() => {
    if (!hasFailed) return;
    handleError({ err: error, tags: { operationId: 'getIsAmbrel' } });
    void trackEvent(ZelkEventType.ERROR, { code: AmbrelTrackingEvents.AMBREL_TAGS_ERROR, metadata: {} });
  }, [hasFailed, error]);

  // The decision may have come while another screen was open or the app was away.
  const followDecision = useCallback(() => {
    // useFocusEffect runs its callback again whenever the callback changes, so useCallback is
    // needed to keep a plain render from causing a request. It also means that a status turning to
    // PENDING on the focused screen leads to one request right away.
    if (isPending) void refetch();
  }, [isPending, refetch]);
  useFocusEffect(followDecision);
  useAppState(followDecision);

  async function open() {
    // Without an earlier failure the first test ends the condition and the screen opens at once.
    // After one, the query runs again and its returned result decides, because the error held by
    // this closure still belongs to the last render.
    if (hasFailed && hasNon404Error((await refetch()).error)) {
      showToast({ title: 'We couldn’t open Ambrel. Please try again.', type: 'negative' });
      return;
    }
    moveOnTo('AmbrelEntryFlow');
  }

  // Has to stay below the hooks, which must run in the same order on every render. Until the
  // membership is known the card takes no room, rather than showing an invitation that may turn
  // out wrong.
  if (!isReady) return null;
  const { title, note } = getTexts(membership);
  return (
    <ThemeProvider colorOptions={{ mode: 'dark', context: 'home' }}>
      <PressTarget onPress={open} isBusy={hasFailed && isFetching} style={styles.card} testID="join-ambrel">
        <Box bg="element/background/container" style={styles.surface}>
          <Icon token="laurel-wreath-regular" size="content-lg" color="action/foreground/content/context" />
          <View style={styles.texts}>
            <Strong.Xs>{title}</Strong.Xs>
            <Secondary.Sm>{note}</Secondary.Sm>
          </View>
          <Caret />
        </Box>
      </PressTarget>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 15, boxShadow: '0 12px 8px rgba(0, 0, 0, 0.08)' },
  surface: {
    minHeight: 64,
    borderRadius: 15,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 14,
    paddingHorizontal: 16,
  },
  texts: { flex: 1 },
});
