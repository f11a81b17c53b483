import { useTask } from '@app/shared/tasks/use-task';
import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import type { LeaseOption } from '@core/features/lease-management/types';
import {
  type LeaseDocumentKey,
  reloadLeases,
  useDownloadLeaseDocumentMutation,
  useLazyGetLeaseSigningStatusQuery,
} from '@core/features/leases/requests';
import { findDocumentToSign, getLeaseStage, matchSignerByZelkMemberId } from '@core/features/leases/rules';
import { formatLeaseDateRange } from '@core/features/leases/texts';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { requestSignature } from '@platform/e-signature';
import { savePdf } from '@platform/pdf';
import { useSelector } from 'react-redux';
import { formatRent } from './parts/layout';

export const showLeaseToast = (title: string, type: 'positive' | 'negative') =>
  showToast({ id: 'lease-decision', title, type, animationType: 'TOP', duration: 6000 });

export function useOpenLeaseDocument(key: LeaseDocumentKey) {
  const { moveOnTo } = useZelkNavigation();
  const [download, { reset }] = useDownloadLeaseDocumentMutation();
  const { isRunning, run } = useTask('We couldn’t open your lease. Please try again.');
  async function open() {
    const { uri } = await savePdf(await download(key).unwrap(), 'Lease');
    reset();
    moveOnTo('PDFViewer', { pdfPath: uri, title: 'Lease' });
  }
  return {
    isOpening: isRunning,
    open: () => run(open),
  };
}

export function useSignLease(key: LeaseDocumentKey, place: string, option?: LeaseOption) {
  const { zelkMemberId } = useSelector(idTokenInfoSelector);
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const [getStatus] = useLazyGetLeaseSigningStatusQuery();
  const { isRunning, run } = useTask();
  async function sign() {
    const { documents } = await getStatus(key).unwrap();
    // No lease opens over a screen to which the member has gone on.
    if (!navigation.isFocused()) return;
    const { residentId } = matchSignerByZelkMemberId(documents, zelkMemberId, []);
    const { document, isLast } = findDocumentToSign(documents);
    if (!residentId || !document) {
      return showErrorBanner('We couldn’t find a lease for you to sign.', 'Please contact your leasing office.');
    }
    const outcome = await requestSignature({
      esignatureId: document.esignatureId,
      signerId: residentId,
      title: `Sign your lease for ${place}`,
      details: {
        Dates: formatLeaseDateRange(option?.startDate, option?.endDate),
        Rent: formatRent(option?.monthlyRentCents),
      },
    });
    if (outcome !== 'signed') return;
    showLeaseToast(
      isLast ? 'You’ve signed your lease.' : 'Signed. Your lease has another document to sign.',
      'positive',
    );
  }
  /** The signature may be on record all the same: then there is nothing more to sign. */
  async function tellFailure(error: unknown) {
    const { data } = await dispatch(reloadLeases());
    const { newLeaseOffer, leaseRenewalOffer } = data?.leases.find(({ leaseId }) => leaseId === key.leaseId) ?? {};
    const offer = newLeaseOffer ?? leaseRenewalOffer;
    if (offer && getLeaseStage(offer.status) !== 'ready') return;
    showLeaseToast(getErrorMessage(error, 'We couldn’t confirm your signature. Please try again.'), 'negative');
  }
  const signAndRefresh = () => sign().then(() => dispatch(reloadLeases()), tellFailure);
  return { isSigning: isRunning, sign: () => run(signAndRefresh) };
}
