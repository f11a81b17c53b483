/*
 * Shows the partner's stores in a two-column list, either as sections or as search results, below
 * a header about the account. A press on a store logs the click, then checks the account's link
 * status before anything opens: the member gets the store, a linking sheet, or a toast while
 * linking is under way. The exported component sets up the theme and the sheet providers, and the
 * inner one holds the behavior, since it uses hooks that need those providers around it.
 */
import { openUrl } from '@app/shared/merchant/open-url';
import { useTask } from '@app/shared/tasks/use-task';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { LoadingState } from '@kit/screen/loading';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { ClickEventName, rakutenLog, ViewEventName } from '../events';
import { MerchantRewardsSearch } from '../parts/MerchantRewardsSearch';
import { MerchantRewardsSections } from '../parts/MerchantRewardsSections';
import { InlineBenefitList, NewUserOffer, RakutenHero } from '../parts/RakutenHero';
import { RakutenEmptyMessage, RakutenErrorMessage } from '../parts/RakutenMessages';
import { StoreCardItem, StoreCardLoader } from '../parts/store-cards';
import { getLinkAccountSheetFromStatus, isLinkingInProgressStatus, makeEven } from '../rules';
import { EmailOtpSheetProvider } from '../sheets/EmailOtpSheetProvider';
import { RakutenSheets } from '../sheets/RakutenSheets';
import { RakutenSheetsProvider, useRakutenSheets } from '../sheets/RakutenSheetsProvider';
import type { MerchantRewardItem } from '../types';
import { useMerchantRewardsSearch } from '../use-merchant-rewards-search';
import { useLazyMerchantRewardsSections } from '../use-merchant-rewards-sections';
import { useFollowLinking, useRakutenContext } from '../use-rakuten';

/**
 * Four rows of two cards, the layout that the results will take.
 */
const MerchantRewardsSearchResultsLoader = () => (
  <LoadingState label="Searching stores">
    {[0, 1, 2, 3].map((row) => (
      <View key={row} style={styles.loadingRow}>
        <View style={styles.loadingCard}>
          <StoreCardLoader />
        </View>
        <View style={styles.loadingCard}>
          <StoreCardLoader />
        </View>
      </View>
    ))}
  </LoadingState>
);

/**
 * Stands in for the results when the list has none, so loading is checked first: no results yet
 * isn't the same as no match.
 */
function MerchantRewardsSearchEmptyState({
  searchState,
}: Pick<ReturnType<typeof useMerchantRewardsSearch>, 'searchState'>) {
  if (searchState.isLoading) return <MerchantRewardsSearchResultsLoader />;
  return searchState.isError ? <RakutenErrorMessage /> : <RakutenEmptyMessage />;
}

/**
 * The footer below the results. A failed page offers its retry in place of the spinner; with
 * neither loading nor failure there is nothing to show.
 */
function MoreStores({
  isLoadingMore,
  retryMore,
}: Pick<ReturnType<typeof useMerchantRewardsSearch>, 'isLoadingMore' | 'retryMore'>) {
  if (retryMore) return <RetryButton color="secondary" size="small" onRetry={retryMore} style={styles.more} />;
  return isLoadingMore ? <ActivityIndicator aria-label="Loading more stores" style={styles.more} /> : null;
}

/** A screen that stands alone, as after a link, leads to the page that lists this one. */
function useLeave() {
  const { navigation, canGoBack, goBack } = useZelkNavigation();
  const everydayRewards = { name: 'CatalogHome', params: { deepLinkTabId: TabIds.EVERYDAY_REWARDS } };
  const home = { name: 'HomeTabs', state: { routes: [everydayRewards] } };
  // Resetting replaces the whole history with the tabs, opened at the everyday rewards, so going
  // back from there can't return to this screen.
  return () => (canGoBack() ? goBack() : navigation.dispatch(CommonActions.reset({ index: 0, routes: [home] })));
}

function RakutenScreen() {
  const navigation = useNavigation();
  const search = useMerchantRewardsSearch();
  const sections = useLazyMerchantRewardsSections();
  const { account, rakutenLinks } = useRakutenContext();
  // What the account adds above the stores would push another one under the finger.
  const isWaiting = useBriefWait(account.isLoading);
  const { openModal } = useRakutenSheets();
  const leave = useLeave();
  // Its `run` wraps the account check in `openStore`, and this text is for a check that fails.
  const opening = useTask(
    'We couldn’t check your Rakuten account, and you’d earn nothing without it. Please try again.',
  );
  useFollowLinking();
  useEffect(() => void rakutenLog('RakutenScreen').view(ViewEventName.RakutenScreen), []);

  /** Without a linked account the purchase would earn nothing, so linking comes first. */
  async function openStore({ merchantDetails }: MerchantRewardItem) {
    // The account already held is used at once. Only without one does the press wait for a fresh
    // read, and a failed read rejects into `opening.run`.
    const { accountLinkStatus } = account.data ?? (await account.refetch().unwrap());
    // The member may have moved on during that read, and a sheet, toast or store must not open
    // over another screen.
    if (!navigation.isFocused()) return;
    // Must come before the sheet lookup: this status has no sheet, so the code below would go on
    // to open the store.
    if (isLinkingInProgressStatus(accountLinkStatus)) {
      showToast({ title: 'We’re still linking your Rakuten account. Try again in a moment.', type: 'negative' });
      return;
    }
    const linking = getLinkAccountSheetFromStatus(accountLinkStatus);
    // A merchant without its own address opens the partner's general shopping page.
    if (linking) openModal(linking);
    else void openUrl(merchantDetails.shoppingUrl ?? rakutenLinks.shopOnRakuten, 'We couldn’t open this store');
  }

  function pressStore(item: MerchantRewardItem) {
    rakutenLog('RakutenScreen').click(ClickEventName.StoreCardPressed, { rewardId: item.rewardId });
    void opening.run(() => openStore(item));
  }

  // Reloads the account and the sections together; both the pull to refresh and the hero's retry
  // use it. The search isn't part of it.
  const refresh = () => Promise.all([account.refetch(), sections.refetch()]);
  const { hasValidSearchResults, searchState } = search;
  // Goes in as the list's empty component, so it appears only while the list has no rows: before
  // the account has settled, during a search without results so far, or when there is no search
  // and the sections take the place of rows.
  function renderStores() {
    if (isWaiting) return <MerchantRewardsSearchResultsLoader />;
    if (hasValidSearchResults) return <MerchantRewardsSearchEmptyState searchState={searchState} />;
    return <MerchantRewardsSections sections={sections} onPress={pressStore} />;
  }
  // Without a valid search the rows are an empty array even if old results are held, which brings
  // up the sections. With one, `makeEven` pads an odd result, so three stores fill four cells and
  // the last card keeps its half width.
  return (
    <PageFrame title="Rakuten" onLeave={leave} testID="shopping-portal">
      <PageList
        numColumns={2}
        data={hasValidSearchResults ? makeEven(searchState.data) : []}
        keyExtractor={({ rewardId }) => rewardId}
        renderItem={({ item, index }) => (
          <View style={index % 2 === 0 ? styles.left : styles.right}>
            <StoreCardItem item={item} onPress={pressStore} />
          </View>
        )}
        ItemSeparatorComponent={null}
        onRefresh={refresh}
        onEndReached={search.loadMore}
        ListFooterComponent={hasValidSearchResults ? <MoreStores {...search} /> : undefined}
        ListHeaderComponent={
          <Box gap="between-xl" style={styles.header}>
            <RakutenHero onRetry={refresh} />
            {!isWaiting && (
              <>
                <NewUserOffer />
                <InlineBenefitList />
                <MerchantRewardsSearch search={search} />
              </>
            )}
          </Box>
        }
        ListEmptyComponent={renderStores()}
      />
    </PageFrame>
  );
}

/**
 * `RakutenScreen` must stay a separate component below `RakutenSheetsProvider`, because it calls
 * `useRakutenSheets` itself. The sheets are rendered beside it, within the same providers.
 */
export default function RakutenLandingScreen() {
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <EmailOtpSheetProvider>
        <RakutenSheetsProvider>
          <RakutenScreen />
          <RakutenSheets />
        </RakutenSheetsProvider>
      </EmailOtpSheetProvider>
    </ThemeProvider>
  );
}

/**
 * The inner paddings of the two columns, 6 and 6, add up to the gap of 12 in the loading rows, so
 * cards don't shift sideways when results replace the placeholders.
 */
const styles = StyleSheet.create({
  header: { paddingTop: 8, paddingBottom: 20 },
  left: { paddingRight: 6, paddingBottom: 16 },
  right: { paddingLeft: 6, paddingBottom: 16 },
  loadingRow: { flexDirection: 'row', gap: 12 },
  loadingCard: { flex: 1 },
  more: { alignSelf: 'center', paddingVertical: 16 },
});
