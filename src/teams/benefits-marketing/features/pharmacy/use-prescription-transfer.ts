import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { getApiHosts } from '@core/services/config/hosts';
import { openLink } from '@core/services/links/open-link';
import { useState } from 'react';
import { partnerPharmacyApi, useGetWalgreensTransferURLMutation } from './requests';

/** Opens the partner's page on which a prescription is moved there. */
export function usePrescriptionTransfer() {
  const { isAuthenticated } = useAuth();
  const dispatch = useAppDispatch();
  const [getGuestLink] = useGetWalgreensTransferURLMutation();
  const [isOpening, setIsOpening] = useState(false);

  async function findPage() {
    const callback_url = `${getApiHosts().websiteUrl}/neighborhood/pharmacy`;
    const getOwnLink = partnerPharmacyApi.endpoints.getWalgreensTransferURLV2.initiate;
    const { data } = isAuthenticated ? await dispatch(getOwnLink({ callback_url })) : {};
    // Without a page of their own, members can use the one for guests.
    return data?.data[0]?.landing_url ?? (await getGuestLink().unwrap()).data[0]?.landing_url;
  }

  async function openTransfer() {
    if (isOpening) return;
    setIsOpening(true);
    const url = await findPage();
    setIsOpening(false);
    if (url) await openLink(url);
  }
  return { openTransfer, isOpening };
}
