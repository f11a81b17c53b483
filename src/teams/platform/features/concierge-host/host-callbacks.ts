import type { ConciergeHostCallbacks } from '@concierge/provider/ConciergeMobileWrapper';
import type { SearchResultContext } from '@concierge/provider/callbacks';
import {
  type ConciergeToastType,
  DEFAULT_LINKING,
  DEFAULT_NAVIGATION,
  type PickerResult,
} from '@concierge/provider/host-contexts';
import type { ConciergeSearchResult } from '@core/features/concierge/types';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { getUserAgentAsync } from '@core/services/config/network-config';
import { getFullPathFromLinkingUrl } from '@core/services/navigation/deep-links';
import { focusedRoute, isValidZelkDeepLink, stateFromPath } from '@core/services/navigation/linking-screens';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { Navigate } from '@core/services/navigation/route-params';
import { checkIfZelkShortlink, getLongUrlFromFirebase } from '@core/services/navigation/short-links';
import { showToast } from '@kit/toasts/show-toast';
import { copyText } from '@platform/clipboard';
import { pickPhotos, takePhoto } from '@platform/file-picker';
import { describeRejection } from '@platform/file-picker/rules';
import type { PickResult } from '@platform/file-picker/types';
import { sessionReplay } from '@platform/session-replay';
import { CommonActions } from '@react-navigation/native';

const PHOTO_QUALITY = 0.8;
const MAX_PHOTOS = 10;
const MERCHANT_LINK = /\/rewards\/pdp-merchants\/([\da-f-]+)/i;

const TOAST_TYPES = new Map([
  ['error', 'negative'],
  ['success', 'positive'],
  ['warning', 'warning'],
  ['info', 'regular'],
]);

const navigateTo: Navigate = (name: string, params?: object) =>
  navigationRef.dispatch(CommonActions.navigate(name, params));

const openStorefront = (query: string) => navigateTo('StorefrontSearch', { initialSearchQuery: query.trim() });

/** Places in the app that the search returns as if they were merchants. */
const DESTINATIONS = new Map<string, (query: string) => void>([
  ['home-delivery', openStorefront],
  ['6a0d6a93-781d-4685-a3cd-e392d0539b83', openStorefront],
  ['f8bfe785-0273-4502-a9b0-3775301073da', () => navigateTo('WalletHome', { screen: TabNames.WALLET })],
  ['2e9d9d91-89a4-4ed4-8dc4-b00ae280d804', () => navigateTo('RentHome', { screen: TabNames.BUY_A_HOME })],
  ['a97a6f0d-b01a-4e6c-9b82-8d7fc4056eb6', () => navigateTo('TravelHome', { screen: TabNames.EVERYDAY_REWARDS })],
  ['423f8d9b-57a0-4e98-9998-6b11111edc5e', () => navigateTo('RentHome', { screen: TabNames.PAY_RENT })],
  ['23fe1140-86aa-4ce3-ac6a-a52285a87ca0', () => navigateTo('TravelHome', { screen: TabNames.BOOK_TRAVEL })],
]);

function openSearchResult({ id, category, resultData }: ConciergeSearchResult, { searchQuery }: SearchResultContext) {
  const openDestination = category === 'ZELK_ECOSYSTEM' && DESTINATIONS.get(id);
  if (resultData?.subcategory === 'hotel') navigateTo('Hotel', { hotelId: id });
  else if (openDestination) openDestination(searchQuery);
  else navigateTo('Merchant', { merchantId: id });
}

async function openMessageLink(url: string) {
  if (checkIfZelkShortlink(url)) {
    const expanded = await getLongUrlFromFirebase(url, getUserAgentAsync).catch(() => null);
    return DEFAULT_LINKING.onLinkPress(expanded?.url || url);
  }
  const merchantId = MERCHANT_LINK.exec(url)?.[1];
  if (merchantId) navigateTo('Merchant', { merchantId });
  else DEFAULT_LINKING.onLinkPress(url);
}

/** A screen of the app opens over the chat, so that Back returns to it. */
function openCard(url: string) {
  const target = isValidZelkDeepLink(url) && focusedRoute(stateFromPath(`/${getFullPathFromLinkingUrl(url)}`));
  if (!target || target.name === 'HomeTabs') return void openMessageLink(url);
  navigationRef.dispatch(CommonActions.navigate(target.name, { ...target.params, presentation: 'modal' }));
}

function show(title: string, kind: ConciergeToastType) {
  const type = TOAST_TYPES.get(kind);
  if (type) showToast({ title, type, animationType: 'TOP' });
}

const LIBRARY_PICK = { quality: PHOTO_QUALITY, limit: MAX_PHOTOS };

async function toPickerResult(picking: Promise<PickResult>, failure: string): Promise<PickerResult> {
  const result = await picking.catch((cause) => {
    // The chat shows this message, and the phone's own is for developers.
    throw new Error(failure, { cause });
  });
  if (result.status === 'denied') return { kind: 'denied', canAskAgain: result.canAskAgain };
  if (result.status === 'cancelled') return { kind: 'cancelled' };
  const rejection = describeRejection(result.rejected, LIBRARY_PICK);
  if (rejection) show(rejection, 'warning');
  const assets = result.files.map(({ uri, name, type, size }) => ({
    uri,
    fileName: name,
    mimeType: type || undefined,
    fileSize: size,
  }));
  return assets.length > 0 ? { kind: 'assets', assets } : { kind: 'cancelled' };
}

export const hostCallbacks = {
  search: {
    onMerchantClick: openSearchResult,
    onRouteClick(result, context) {
      if (result.resultData?.url) openMessageLink(result.resultData.url);
      else openSearchResult(result, context);
    },
  },
  linking: { onLinkPress: openMessageLink, onCardPress: openCard },
  analytics: { track: (name, properties = {}) => sessionReplay.event(name, properties) },
  attachments: {
    openCameraPicker: () =>
      toPickerResult(takePhoto({ quality: PHOTO_QUALITY }), 'We couldn’t open the camera. Please try again.'),
    openPhotoLibraryPicker: () =>
      toPickerResult(pickPhotos(LIBRARY_PICK), 'We couldn’t open your photos. Please try again.'),
  },
  clipboard: { copy: copyText },
  toast: { show },
  navigation: DEFAULT_NAVIGATION,
} satisfies ConciergeHostCallbacks;
