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
export type FormResponse = Record<string, string | boolean | string[]>;
export interface ChecklistItem {
  id: string;
  type: string;
  title: string;
  description?: string;
  required?: boolean;
  completionTime: string | null;
  approvalRequired?: boolean;
  approvalStatus?: string;
  attachments?: ChecklistAttachment[];
  formJson?: string | { sections?: { components: ChecklistFormComponent[] }[] };
  formResponseJson?: string | FormResponse;
  bookingId?: string;
  amenityId?: string;
}
export interface ChecklistGroup {
  id?: string;
  groupType?: string;
  name?: string;
  dueDate?: string;
  items?: ChecklistItem[];
  offers?: ChecklistItem[];
}
export interface ItemKey {
  leaseId: string;
  checklistId: string;
  itemId: string;
}
