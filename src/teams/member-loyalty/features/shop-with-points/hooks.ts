import { linkedPartnersSelector } from '@core/features/loyalty/selectors';
import { useContentQuery } from '@core/services/content/use-content-query';
import { type ComponentType, createElement } from 'react';
import { useSelector } from 'react-redux';
import { AMAZON_SHOPPING_QUERY, FIS_SHOPPING_QUERY, type Instruction } from './content';

export const AMAZON_PARTNER_ID = 'AMAZON';

export function useLinkedPartners() {
  const linkedPartners = useSelector(linkedPartnersSelector) ?? [];
  const isPartnerLinked = (id: string) => linkedPartners.some(({ partner }) => partner === id);
  return { linkedPartners, isPartnerLinked, amazonLinked: isPartnerLinked(AMAZON_PARTNER_ID) };
}

export function useAmazonShoppingContent(forceLinked = false) {
  const { data, loading, error, refetch } = useContentQuery(AMAZON_SHOPPING_QUERY);
  const { amazonLinked } = useLinkedPartners();
  const record = data?.amazonShopping;
  const state = forceLinked || amazonLinked ? 'Linked' : 'Unlinked';
  return {
    isLoading: loading,
    refetch,
    error,
    noData: !record,
    title: record?.title ?? '',
    description: record?.description ?? '',
    link: record?.[`amazonCtaLink${state}`] ?? undefined,
    btnLabel: record?.[`amazonCtaText${state}`] ?? '',
    instructionsList: record?.[`amazonIconList${state}`] ?? [],
    amazonValueAboveText: record?.amazonValueAboveText ?? '',
    amazonValueBelowText: record?.amazonValueBelowText ?? '',
    termsAndConditionsLabel: record?.amazonTermsConditionsLabel ?? undefined,
    termsAndConditionLink: record?.amazonTermsAndConditionsLink ?? undefined,
    tierTable: record?.tierTable,
  };
}

export function useFISMerchants(Item: ComponentType<Instruction>) {
  const { data, loading, error, refetch } = useContentQuery(FIS_SHOPPING_QUERY);
  const record = data?.fisShoppingScreen;
  const instructionsList = record?.fisIconListLinked ?? [];
  const termsLink = record?.fisTermsAndConditionsLink ?? '';
  const termsLabel = record?.fisTermsAndConditionsLabel ?? '';
  return {
    isLoading: loading,
    refetch,
    error,
    noData: !record,
    title: record?.title ?? undefined,
    description: record?.description ?? undefined,
    instructionsList,
    listItems: instructionsList.map((item) => createElement(Item, { ...item, key: item.id })),
    merchants: record?.merchants ?? [],
    showTerms: termsLink !== '' && termsLabel !== '',
    termsLink,
    termsLabel,
  };
}
