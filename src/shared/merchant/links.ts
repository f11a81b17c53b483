import { getMerchantPosition } from '@core/features/merchants/rules';
import type { MerchantEntity } from '@core/features/merchants/types';
import { handleError } from '@core/services/errors/handle-error';
import { formatPhoneNumberDigits } from '@core/services/format/phone';
import { openExternalLink, openLink } from '@core/services/links/open-link';
import { showToast } from '@kit/toasts/show-toast';
import { copyText } from '@platform/clipboard';
import { openSystemLink } from '@platform/links';
import { Linking, Platform } from 'react-native';

const GOOGLE_MAPS = 'https://www.google.com/maps/search/?api=1&query=';
const APPLE_MAPS = 'https://maps.apple.com/';

/** Only Android opens a "geo:" link. */
function mapsLinkOf(point: string, label: string) {
  if (Platform.OS === 'android') return `geo:${point}?q=${point}(${label})`;
  return Platform.OS === 'ios' ? `${APPLE_MAPS}?ll=${point}&q=${label}` : GOOGLE_MAPS + point;
}

function openMaps(link: string, query: string) {
  openSystemLink(link).catch((error: unknown) => {
    console.warn('Failed to open maps:', error);
    // Not every Android phone has a maps app.
    return openLink(GOOGLE_MAPS + query);
  });
}

export function openMapsWithLocation(latitude: number, longitude: number, label = 'Location') {
  const point = `${latitude},${longitude}`;
  openMaps(mapsLinkOf(point, encodeURIComponent(label)), point);
}

/** For a place that is known by its name and address alone. */
export function openMapsWithAddress(address: string) {
  const query = encodeURIComponent(address);
  if (Platform.OS === 'android') return openMaps(`geo:0,0?q=${query}`, query);
  openMaps((Platform.OS === 'ios' ? `${APPLE_MAPS}?q=` : GOOGLE_MAPS) + query, query);
}

/** Undefined for a merchant without a position. */
export function getDirectionsOpener(merchant: MerchantEntity) {
  const position = getMerchantPosition(merchant);
  return position && (() => openMapsWithLocation(position.latitude, position.longitude, merchant.entityData.name));
}

/** Undefined for a merchant without a phone number. */
export function getCaller({ entityData: { phoneNumber } }: MerchantEntity) {
  return phoneNumber ? () => void openExternalLink(`tel:${formatPhoneNumberDigits(phoneNumber)}`) : undefined;
}

const showShortToast = (title: string) => showToast({ title, duration: 2000 });

async function openMapLink(link: string, appName: string, operationId: string) {
  const canOpen = await Linking.canOpenURL(link).catch((err: unknown) => {
    handleError({ err, tags: { operationId } });
    return false;
  });
  const showFailure = () => showShortToast(`Failed to open ${appName}`);
  if (canOpen) openSystemLink(link).catch(showFailure);
  else showFailure();
}

export function useAddressWith3rdParty({ address, placeType }: { address: string; placeType?: string }) {
  const query = encodeURIComponent(address);
  return {
    openGoogleMaps: () => openMapLink(GOOGLE_MAPS + query, 'Google Maps', 'openGoogleMaps'),
    openAppleMaps: () => openMapLink(`${APPLE_MAPS}?address=${query}`, 'Apple Maps', 'openAppleMaps'),
    copyAddress: () =>
      copyText(address).then(
        () => showShortToast(placeType ? `Copied ${placeType} address!` : 'Copied address!'),
        () => showShortToast('We couldn’t copy the address'),
      ),
  };
}
