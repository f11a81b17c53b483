export type ChecklistItemType = 'PAYMENT' | 'SUBMIT_FORM' | 'EXPERIENCE_BOOKING';

export interface ChecklistFormComponent {
  id: string;
  type: string;
  label: string;
  required?: boolean;
  validation?: { min_files?: number; allowed_types?: string[] };
  options?: { id: string; label: string }[];
  documentId?: string;
  url?: string;
}
export interface ChecklistAttachment {
  fileName: string;
  gcsUri: string;
  approvalStatus?: string;
  approvalDate?: string;
}
/** By component id: text, a ticked box, or the "gs://" URIs of files. */
export type FormResponse = Record<string, string | boolean | string[]>;

/** A task as the service sends it. */
export interface ChecklistOffer {
  id?: string;
  type: string;
  title: string;
  description?: string;
  required?: boolean;
  completionTime?: string | null;
  approvalRequired?: boolean;
  approvalStatus?: string;
  attachments?: ChecklistAttachment[];
  formJson?: string | { sections?: { components: ChecklistFormComponent[] }[] };
  formResponseJson?: string | FormResponse;
  bookingId?: string;
  /** Amounts are in dollars. */
  charges?: { id: string; description: string; amount?: number }[];
}
export interface ChecklistItem extends ChecklistOffer {
  id: string;
  type: ChecklistItemType;
  completionTime: string | null;
  attachments: ChecklistAttachment[];
}
export interface ChecklistGroup {
  id?: string;
  groupType?: string;
  type?: string;
  name?: string;
  status?: string;
  dueDate?: string;
  items?: ChecklistOffer[];
  offers?: ChecklistOffer[];
}
export interface MoveInChecklist {
  id: string;
  residentId: string;
  leaseId: string;
  name: string;
  type: string;
  status: string;
  dueDate: string;
  items: ChecklistItem[];
}
export interface ItemKey {
  leaseId: string;
  checklistId: string;
  itemId: string;
}
export interface UploadUrlResponse {
  sections?: { fields?: { id: string; uploadUrls?: string[] }[] }[];
}
export interface UploadSlot {
  fieldId: string;
  slotIndex: number;
  signedUrl: string;
  gcsUri: string;
}
export interface CommunityDocumentRef {
  id: string;
  name: string;
  description?: string;
}
export interface ChecklistAmenity {
  id: string;
  name: string;
  propertyAddress: string;
  thumbnailUrl?: string;
}
