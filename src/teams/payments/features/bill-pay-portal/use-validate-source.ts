import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { getZelkError } from '@core/services/errors/readers';
import { isPlainRefusal } from '@core/services/submission/outcome';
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
    const { status, code } = getZelkError(error);
    const isUnanswered = error !== undefined && !isPlainRefusal(status, code);
    const check = checkUrl(url, isUnanswered || data?.success === true, blockedAiPaymentPortals ?? []);
    if (isUnanswered && check.type === 'supported') {
      return showErrorBanner('We couldn’t check this site. Please try again.');
    }
    setResult(check);
    if (check.type === 'supported') onSupported({ sourceGuid: data?.source_guid ?? '', url });
    else onUnsupported({ url });
  }

  return { result, validateSource, isLoading: isLoading || loading };
}
