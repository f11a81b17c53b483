import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useState } from 'react';
import { useValidateURLMutation } from './requests';
import { checkUrl, type UrlCheck } from './rules';

interface Picture {
  responsiveImage?: { src: string; alt?: string };
}

interface BillpayPage {
  billpayCheckQrCode?: Picture;
  billpayVenmoLink?: Picture;
  blockedAiPaymentPortals?: string[];
  unsupportPortals?: string[];
}

export const BILLPAY_DRILLIN = graphql<{ billpayPage?: BillpayPage | null }>(`
  query BillpayDrillIn {
    billpayPage {
      billpayCheckQrCode { responsiveImage { src alt } }
      billpayVenmoLink { responsiveImage { src alt } }
      blockedAiPaymentPortals
      unsupportPortals
    }
  }
`);

export function useBillpayDrillInAssets() {
  const { data, loading, error } = useContentQuery(BILLPAY_DRILLIN, { useCache: true });
  return { ...data?.billpayPage, loading, error };
}

interface Callbacks {
  onSupported: (portal: { sourceGuid: string; url: string }) => void;
  onUnsupported: (portal: { url: string }) => void;
}

export function useValidateSource({ onSupported, onUnsupported }: Callbacks) {
  const { blockedAiPaymentPortals, loading } = useBillpayDrillInAssets();
  const [validateURL, { isLoading }] = useValidateURLMutation();
  const [result, setResult] = useState<UrlCheck>();

  async function validateSource(url: string) {
    const { data } = await validateURL({ url });
    const check = checkUrl(url, data?.success === true, blockedAiPaymentPortals ?? []);
    setResult(check);
    if (check.type === 'supported') onSupported({ sourceGuid: data?.source_guid ?? '', url });
    else onUnsupported({ url });
  }

  return { result, validateSource, isLoading: isLoading || loading };
}
