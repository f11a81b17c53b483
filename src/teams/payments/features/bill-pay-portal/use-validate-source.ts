import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { isRefusal } from '@core/services/errors/error-checks';
import { showErrorBanner } from '@kit/toasts/banners';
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
    const { data, error } = await validateURL({ url });
    const isUnknown = error !== undefined && !isRefusal(error);
    const check = checkUrl(url, isUnknown || data?.success === true, blockedAiPaymentPortals ?? []);
    if (isUnknown && check.type === 'supported') {
      return showErrorBanner('We couldn’t check this site. Please try again.');
    }
    setResult(check);
    if (check.type === 'supported') onSupported({ sourceGuid: data?.source_guid ?? '', url });
    else onUnsupported({ url });
  }

  return { result, validateSource, isLoading: isLoading || loading };
}
