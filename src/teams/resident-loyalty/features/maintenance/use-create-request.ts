import { selectResidentUnit } from '@core/features/residence/selectors';
import type { LocalFile } from '@platform/file-picker/types';
import { uploadToSignedUrl } from '@platform/upload';
import { useSelector } from 'react-redux';
import { useServiceSubmission } from '../../parts/use-service-submission';
import {
  useCreateServiceRequestMutation,
  useGetAttachmentUploadUrlMutation,
  useUpdateServiceRequestStatusMutation,
} from './requests';
import {
  findMissingHomeField,
  type MaintenanceRequestForm,
  mapFormPayloadToApiPayload,
  withDistinctNames,
} from './rules';

/**
 * Resolves with the number of photos that failed to upload, or with nothing when nobody knows whether the request was
 * created and the resident has been told. It rejects only if it wasn't.
 */
export function useCreateRequest() {
  const home = useSelector(selectResidentUnit);
  const [create] = useCreateServiceRequestMutation();
  const { submit } = useServiceSubmission(
    'Maintenance request',
    (body: ReturnType<typeof mapFormPayloadToApiPayload>, headers) =>
      create({ body, propertyUuid: home?.propertyUuid ?? '', headers }).unwrap(),
  );
  const [getUploadUrl] = useGetAttachmentUploadUrlMutation();
  const [updateStatus] = useUpdateServiceRequestStatusMutation();

  async function upload(serviceRequestId: string, file: LocalFile) {
    const { fileExists, signedUrl } = await getUploadUrl({ serviceRequestId, fileName: file.name }).unwrap();
    if (fileExists) return;
    if (!signedUrl) throw new Error('No signed URL available');
    await uploadToSignedUrl(signedUrl, { uri: file.uri, type: file.type.includes('/') ? file.type : 'image/jpeg' });
  }

  return async (form: MaintenanceRequestForm) => {
    const missing = findMissingHomeField(home);
    if (missing || !home) throw new Error(missing);
    const outcome = await submit(mapFormPayloadToApiPayload(form, home));
    if (outcome.kind === 'refused') throw outcome.error;
    if (outcome.kind !== 'accepted') return undefined;
    const id = outcome.answer?.serviceRequestId;
    // The request stands, but its photos can't be told where they belong.
    if (!id) return form.files.length;

    const uploads = await Promise.allSettled(withDistinctNames(form.files).map((file) => upload(id, file)));
    const failures = uploads.filter((result) => result.status === 'rejected');
    for (const { reason } of failures) console.warn('error uploading file', reason);
    if (failures.length > 0) {
      console.warn(`[MaintenanceRequest] ${failures.length} file upload(s) failed out of ${uploads.length} total`);
      if (failures.length === uploads.length)
        console.warn('[MaintenanceRequest] All file uploads failed for service request:', id);
    }

    // Tells the property that no more photos are coming. The request stands even if this fails.
    const { error } = await updateStatus({ serviceRequestId: id, internalStatus: 'COMPLETED' });
    if (error) console.warn('[MaintenanceRequest] Failed to update status to COMPLETED:', error);
    return failures.length;
  };
}
