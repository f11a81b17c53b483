import type {
  ChecklistFormComponent,
  ChecklistGroup,
  ChecklistItem,
  FormResponse,
} from '@core/features/move-in-checklist/types';

const TYPE_MAP: Record<string, string> = { smart_submission_payments: 'PAYMENT', form: 'SUBMIT_FORM' };
const INPUT_TYPE_MAP: Record<string, string> = { TEXT: 'INPUT_TEXT', FILE: 'FILE_UPLOAD', SELECT: 'SINGLE_SELECT' };

export const transformOfferGroup = (group: ChecklistGroup, leaseId: string) => ({
  id: group.id ?? group.groupType ?? `checklist-${leaseId}`,
  leaseId,
  name: group.name ?? '',
  dueDate: group.dueDate || new Date(Date.now() + 30 * 86_400_000).toISOString(),
  items: (group.items ?? group.offers ?? []).map((item) => ({ ...item, type: TYPE_MAP[item.type] ?? item.type })),
});

function parse<T extends object>(json?: string | T): T | undefined {
  try {
    return typeof json === 'string' ? JSON.parse(json) : json;
  } catch {
    return undefined;
  }
}
export const componentsOf = ({ formJson }: ChecklistItem) =>
  (parse(formJson)?.sections ?? [])
    .flatMap(({ components }) => components)
    .map((one) => ({ ...one, type: INPUT_TYPE_MAP[one.type] ?? one.type }));
export const answersOf = ({ formResponseJson }: ChecklistItem) => parse<FormResponse>(formResponseJson) ?? {};

export const isApproved = (item: ChecklistItem) => item.approvalStatus?.toUpperCase() === 'APPROVED';
export const isItemCompletedForStats = (item: ChecklistItem) =>
  Boolean(item.completionTime) && (!item.approvalRequired || isApproved(item));

export function computeChecklistStats(items: ChecklistItem[]) {
  const required = items.filter((item) => item.required);
  const completedCount = required.filter(isItemCompletedForStats).length;
  return {
    completedCount,
    totalCount: required.length,
    percentage: Math.round((completedCount * 100) / (required.length || 1)),
  };
}

const rank = ({ completionTime, required }: ChecklistItem) => (completionTime ? 2 : 0) + (required ? 0 : 1);
export const sortChecklistItems = (items: ChecklistItem[]) => [...items].sort((one, other) => rank(one) - rank(other));

export function isAnswered({ type, required, validation }: ChecklistFormComponent, answer?: FormResponse[string]) {
  if (!required) return true;
  if (type === 'INPUT_TEXT' || type === 'SINGLE_SELECT') return typeof answer === 'string' && answer.trim() !== '';
  if (type === 'FILE_UPLOAD') return Array.isArray(answer) && answer.length >= (validation?.min_files ?? 1);
  return type !== 'CHECKBOX' || answer === true;
}

export const signedUrlToGcsUri = (signedUrl: string) => `gs://${new URL(signedUrl).pathname.slice(1)}`;
export const formatAllowedTypes = (types: string[]) =>
  types.map((type) => type.split('/').at(-1)?.toUpperCase()).join(', ');
