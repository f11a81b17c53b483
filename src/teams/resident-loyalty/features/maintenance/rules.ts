import type { ResidentUnit } from '@core/features/residence/types';
import type { ServiceRequest } from '@core/features/resident-services/types';
import type { LocalFile } from '@platform/file-picker/types';

export const STATUS_DISPLAY = {
  resolved: 'Resolved',
  open: 'Open',
  in_progress: 'In Progress',
  closed: 'Closed',
  call: 'Call',
};
export const STATUS_BADGE_COLOR = {
  resolved: 'success',
  open: 'warning',
  in_progress: 'status',
  closed: 'secondary',
  call: 'error',
} as const;

function statusOf(status: string): keyof typeof STATUS_DISPLAY {
  if (['in_progress', 'in progress', 'assigned', 'working'].includes(status)) return 'in_progress';
  if (['resolved', 'completed', 'done', 'work completed'].includes(status)) return 'resolved';
  if (['closed', 'cancelled', 'canceled'].includes(status)) return 'closed';
  return status === 'call' ? 'call' : 'open';
}

export function mapServiceRequestToMaintenance(request: ServiceRequest) {
  const status = statusOf(request.status?.toLowerCase() ?? '');
  const isDone = status === 'resolved' || status === 'closed';
  return {
    id: request.serviceRequestId,
    externalServiceRequestId: request.externalServiceRequestId ?? null,
    title: request.briefDescription,
    description: request.fullDescription ?? request.briefDescription,
    priority: request.priority ?? 'Medium',
    category: request.category ?? '',
    subCategory: request.subCategory ?? null,
    status,
    isDone,
    createdAt: request.createdAt,
    updatedAt: request.lastSyncTime ?? request.createdAt,
    resolvedAt: isDone ? (request.lastSyncTime ?? null) : null,
    completedAt: request.completedAt ?? null,
    hasPermissionToEnter: request.hasPermissionToEnter ?? false,
    accessNotes: request.accessNotes ?? null,
    attachments: [] as string[],
    receiveUpdates: false,
  };
}
export type MaintenanceRequest = ReturnType<typeof mapServiceRequestToMaintenance>;

export interface MaintenanceRequestForm {
  description: string;
  priority: string;
  category: string;
  subCategory: string;
  accessNotes: string;
  propertyAccess: boolean;
  files: LocalFile[];
  /** Here, so that whoever leaves meanwhile and comes back can't send it again. */
  isSending?: boolean;
}

export function findMissingHomeField(home?: ResidentUnit): string | undefined {
  if (!home?.uuid || !home.propertyUuid) return 'No active unit or property found';
  if (!home.unitExternalId) return 'Unit external ID is missing';
  if (!home.residentCode) return 'Resident code is missing';
  if (!home.tenantCode) return 'Tenant code is missing';
  return home.propertyId ? undefined : 'Property ID is missing';
}

export const mapFormPayloadToApiPayload = (form: MaintenanceRequestForm, home: ResidentUnit) => ({
  unitUuid: home.uuid,
  unitCode: home.name,
  unitExternalId: home.unitExternalId,
  residentCode: home.residentCode,
  tenantCode: home.tenantCode,
  propertyId: home.propertyId,
  briefDescription: form.description,
  fullDescription: form.description,
  priority: form.priority,
  category: form.category,
  subCategory: form.subCategory,
  hasPermissionToEnter: form.propertyAccess,
  accessNotes: form.accessNotes,
});

const MB = 1024 * 1024;
export const MAX_TOTAL_SIZE_MB = 25;
export const MAX_TOTAL_SIZE_BYTES = MAX_TOTAL_SIZE_MB * MB;
export const ALLOWED_IMAGE_FORMATS = ['image/jpeg', 'image/jpg', 'image/png'];
export const ALLOWED_EXTENSIONS = ['.jpg', '.jpeg', '.png'];

interface Validation {
  isValid: boolean;
  error?: string;
}

export function validateImageFormat({ name, type }: LocalFile): Validation {
  if (
    ALLOWED_IMAGE_FORMATS.includes(type.toLowerCase()) &&
    ALLOWED_EXTENSIONS.some((ending) => name.toLowerCase().endsWith(ending))
  )
    return { isValid: true };
  return { isValid: false, error: `"${name}" is not a supported format. Only JPG and PNG images are allowed.` };
}

export const validateFile = validateImageFormat;

export const totalSize = (files: LocalFile[]) => files.reduce((sum, { size }) => sum + (size ?? 0), 0);

export function validateTotalSize(files: LocalFile[]): Validation {
  const bytes = totalSize(files);
  if (bytes <= MAX_TOTAL_SIZE_BYTES) return { isValid: true };
  return {
    isValid: false,
    error: `Total photo size (${(bytes / MB).toFixed(2)} MB) exceeds the ${MAX_TOTAL_SIZE_MB} MB limit. Please reduce the number of photos or their quality.`,
  };
}

export const validateFiles = (added: LocalFile[], existing: LocalFile[] = []) =>
  added.map(validateFile).find(({ isValid }) => !isValid) ?? validateTotalSize([...existing, ...added]);

export function formatFileSize(bytes: number) {
  if (bytes < 1024) return `${bytes} B`;
  return bytes < MB ? `${(bytes / 1024).toFixed(1)} KB` : `${(bytes / MB).toFixed(2)} MB`;
}

export const describeFailedPhotos = (count: number) =>
  `${count === 1 ? '1 photo' : `${count} photos`} couldn’t be uploaded. Your request was still sent.`;

/** A request's photos are stored by name, so equal names would overwrite each other. */
export function withDistinctNames(files: LocalFile[], now = Date.now()): LocalFile[] {
  const taken = new Set<string>();
  return files.map((file) => {
    const given = file.name || `photo-${now}.jpg`;
    let name = given;
    for (let copy = 2; taken.has(name); copy++) name = given.replace(/(\.[^.]*)?$/, `-${copy}$1`);
    taken.add(name);
    return { ...file, name };
  });
}
