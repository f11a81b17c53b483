import { useAuth } from '@core/features/auth/selectors';
import type { MerchantDisplayPlan } from '@core/features/merchant-display/types';
import type { MerchantEntity } from '@core/features/merchants/types';
import { useOffers } from '@core/features/placements/requests';
import type { PlxOffer, RecommendationModel } from '@core/features/placements/types';
import { getValueByPath } from '@core/services/utilities/value-by-path';

const fieldsOf = (config?: MerchantDisplayPlan) => config?.displayKeys.personalizedDescription?.dataSource.fields;

/** The first field that has a value decides, even if that value is no text. */
function textOf(offer: object | undefined, fields: string[] = []) {
  const value = fields.map((field) => getValueByPath(offer, field)).find((found) => found !== undefined);
  return typeof value === 'string' ? value : undefined;
}

export const getPersonalizedDescriptionText = (
  source: { offers?: { offers?: object[] } } | undefined,
  config: MerchantDisplayPlan | undefined,
) => textOf(source?.offers?.offers?.[0], fieldsOf(config));

/** Why the merchant suits this member: from the offer they pressed, else from the merchant's best offer. */
export function usePersonalizedDescriptionText(
  merchant: MerchantEntity | undefined,
  config: MerchantDisplayPlan | undefined,
  { recommendationModel = 'TOP_DINING', offer }: { recommendationModel?: RecommendationModel; offer?: PlxOffer } = {},
) {
  const { isAuthenticated } = useAuth();
  const id = merchant?.id ?? '';
  const fields = fieldsOf(config);
  const { offers } = useOffers({
    recommendationModel,
    merchantIdFilter: [id],
    skip: !id || !fields || !isAuthenticated,
  });
  return textOf(offer, fields) ?? getPersonalizedDescriptionText({ offers: { offers } }, config);
}
