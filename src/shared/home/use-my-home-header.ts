import { formatHome, formatUnit } from '@core/features/residence/address';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useIsNarrow } from '@kit/typography/larger-text';
import { useSelector } from 'react-redux';

export const PROPERTY_LOGO_OPACITY = 0.5;
export const PROPERTY_LOGO_HEIGHT_WEB = 24;
export const PROPERTY_LOGO_HEIGHT_MOBILE = 18;
export const PROPERTY_LOGO_MAX_WIDTH = 120;
export const MAX_ADDRESS_LENGTH = 20;

/** The two lines that name the current home. Where the unit won't fit beside the street, it moves to the caption. */
export function useMyHomeHeader() {
  const { navigateTo } = useZelkNavigation();
  const home = useSelector(selectResidentUnit);
  const { lineOne, name } = home ?? {};
  const isNarrow = useIsNarrow();
  const address = formatHome(lineOne, name);
  const isSplit = Boolean(lineOne && name) && (isNarrow || address.length > MAX_ADDRESS_LENGTH);
  return {
    caption: isSplit ? `Your home · ${formatUnit(name)}` : 'Your home',
    // Also for a home whose address can't be found out: the header is the way to the member's other homes.
    title: isSplit ? lineOne : address || (home && 'Address unavailable'),
    isNarrow,
    openSwitcher: () => navigateTo('UnitSelectorModal'),
  };
}
