import { useTask } from '@app/shared/tasks/use-task';
import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { getApiHosts } from '@core/services/config/hosts';
import { openLink } from '@core/services/links/open-link';
import { useNavigation } from '@react-navigation/native';
import { partnerPharmacyApi, useGetWalgreensTransferURLMutation } from './requests';

/** Opens the partner's page on which a prescription is moved there. */
export function usePrescriptionTransfer() {
  const navigation = useNavigation();
  const { isAuthenticated } = useAuth();
  const dispatch = useAppDispatch();
  const [getGuestLink] = useGetWalgreensTransferURLMutation();
  const opening = useTask('We couldn’t open the prescription transfer. Please try again.');

  async function findPage() {
    const callback_url = `${getApiHosts().websiteUrl}/neighborhood/pharmacy`;
    const getOwnLink = partnerPharmacyApi.endpoints.getWalgreensTransferURLV2.initiate;
    const { data } = isAuthenticated ? await dispatch(getOwnLink({ callback_url })) : {};
    // Without a page of their own, members can use the one for guests.
    return data?.data[0]?.landing_url ?? (await getGuestLink().unwrap()).data[0]?.landing_url;
  }

  async function open() {
    const url = await findPage();
    if (!url) throw new Error('The pharmacy gave no page for the transfer');
    // No page opens over a screen to which the member has gone on.
    if (navigation.isFocused()) await openLink(url);
  }
  return { openTransfer: () => opening.run(open), isOpening: opening.isRunning };
}
