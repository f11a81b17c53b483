import { trackVenmoError } from '@app/shared/wallet/venmo-events';
import { VenmoEvents, VenmoScreens } from '@core/constants/analytics-events/payments-housing-events';
import { useDocumentUpload } from '@core/features/document-upload/use-document-upload';
import { useProperty } from '@core/features/residence/use-property';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Heading } from '@kit/typography/families';
import { pickDocuments } from '@platform/file-picker';
import { type Ref, useState } from 'react';

export type LeaseUploadStatus = 'uploading' | 'success' | 'error-file-too-large' | 'error-upload';

const MAX_MEGABYTES = 10;
const PDF = 'application/pdf';
const LEASE = { documentType: 'LEASE', replace: true };
const TITLE = 'Upload your lease';

const ERRORS: Partial<Record<LeaseUploadStatus, string>> = {
  'error-file-too-large': `That file is too large. Choose a PDF under ${MAX_MEGABYTES} MB.`,
  'error-upload': 'Your lease wasn’t uploaded.',
};

interface Props {
  onUploadSuccess?: (upload: { uploadId: string; fileName: string }) => void;
}

/** Mounted only while the sheet is open, so an error is gone when it opens again. */
function LeaseUpload({ onUploadSuccess }: Props) {
  const { unitUuid } = useProperty();
  const { uploadDocument } = useDocumentUpload();
  const [status, setStatus] = useState<LeaseUploadStatus>();

  function fail(message: string) {
    setStatus('error-upload');
    showErrorBanner(message);
  }

  async function upload(uri: string) {
    setStatus('uploading');
    if (!unitUuid) return fail('Unable to upload. Please try again.');
    const uploaded = await uploadDocument({ ...LEASE, externalId: unitUuid, file: { uri, type: PDF } }).catch(
      (error: Error) => {
        trackVenmoError(VenmoEvents.VENMO_LEASE_UPLOAD_URL_CREATE_FAILED, VenmoScreens.VENMO_LEASE_UPLOAD, LEASE);
        if (__DEV__) console.warn('Failed to upload lease document:', error);
        fail(getErrorMessage(error.cause, 'Failed to upload lease document. Please try again.'));
      },
    );
    if (!uploaded) return;
    setStatus('success');
    onUploadSuccess?.(uploaded);
  }

  async function chooseFile() {
    const picked = await pickDocuments({ types: [PDF], maxBytes: MAX_MEGABYTES * 1024 * 1024 });
    if (picked.status !== 'picked') return;
    const [file] = picked.files;
    if (file) await upload(file.uri);
    else if (picked.rejected[0]?.reason === 'size') setStatus('error-file-too-large');
    else fail('Choose a PDF of your lease.');
  }

  return (
    <Box gap="between-lg">
      <Heading.Md>{TITLE}</Heading.Md>
      <Secondary.Md>
        {`Before your first Venmo payment, we need a copy of your lease as a PDF, up to ${MAX_MEGABYTES} MB. If you own your home, pay by check instead. Your payment hasn’t been sent yet.`}
      </Secondary.Md>
      <ErrorText>{status && ERRORS[status]}</ErrorText>
      <Button
        content="Choose a PDF"
        size="large"
        behavior="fill"
        isLoading={status === 'uploading'}
        onPress={() => void chooseFile().catch(() => fail('Unable to upload. Please try again.'))}
      />
    </Box>
  );
}

export const UploadLeaseDocumentSheet = ({ ref, ...upload }: Props & { ref: Ref<SheetHandle> }) => (
  <SheetPartial ref={ref} accessibilityLabel={TITLE}>
    <LeaseUpload {...upload} />
  </SheetPartial>
);
