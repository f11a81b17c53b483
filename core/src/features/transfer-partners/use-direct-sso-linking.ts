import { format } from '@core/services/errors/zelk-error';
import { useEffect, useRef } from 'react';
import { useEstablishDirectSSOLinkMutation } from './requests';

interface DirectLinking {
  code?: string;
  state?: string;
  lpid?: string;
  redirectUri?: string;
  partnerType?: string;
  /** The caller sends the request itself, with `executeDirectSSOLinking`. */
  isLazy?: boolean;
}

/** Establishes a direct link from an authorization code. A code is sent once, even if that fails. */
export function useDirectSSOLinking({ code, state, lpid, redirectUri, partnerType, isLazy = false }: DirectLinking) {
  const [establishLink, { data, error, isLoading, isSuccess }] = useEstablishDirectSSOLinkMutation();
  const lastCode = useRef<string>(undefined);

  useEffect(() => {
    if (isLazy || partnerType !== 'ZELK' || !code || !lpid || !redirectUri || code === lastCode.current) return;
    lastCode.current = code;
    void establishLink({ partnerName: lpid, redirectUri, code, ...(state && { state }) });
  }, [code, state, lpid, redirectUri, partnerType, isLazy, establishLink]);

  return {
    isEstablishingDirectLink: isLoading,
    data,
    error: error ? format(error).message : null,
    isSuccess,
    isLoading,
    executeDirectSSOLinking: establishLink,
  };
}
