import { getMerchantDisplayName } from '@core/features/merchants/rules';
import type { MerchantEntity } from '@core/features/merchants/types';
import { useZelkTheme } from '@kit/theme/ThemeProvider';

export const shouldRenderFitnessPdp = (
  isMarketplacePdpRedesign: boolean,
  categoryToken?: string,
  merchant?: MerchantEntity,
) => isMarketplacePdpRedesign && merchant !== undefined && categoryToken?.split('.')[0] === 'FITNESS';

/** Spas are listed under fitness, but have no classes. */
export const hasClasses = ({ entityData }: MerchantEntity) => entityData.subcategory !== 'Spa';

export const getFitnessPdpDisplayName = (merchant: MerchantEntity) => getMerchantDisplayName(merchant) ?? '';

export const getFitnessPdpDescription = ({ entityData }: MerchantEntity) =>
  entityData.description ?? entityData.shortDescription;

export function useFitnessPdpMerchantFields(merchant: MerchantEntity) {
  const { neighborhood, logoUrl, logoDarkUrl } = merchant.entityData;
  const isDark = useZelkTheme().type === 'dark';
  return {
    displayName: getFitnessPdpDisplayName(merchant),
    neighborhood,
    description: getFitnessPdpDescription(merchant),
    logoUrl: (isDark && logoDarkUrl) || logoUrl,
  };
}
