/*
 * Turns the service's checklist into the shape the screens use, and answers questions about it:
 * how far it is, what comes first, what time is left and whether a field is filled in. The
 * transforms run first, when a response arrives, and the other rules rely on what they guarantee,
 * such as a completionTime that is null rather than missing and a list of attachments that is
 * present. Apart from reading the clock, the functions depend on their arguments alone and leave
 * them unchanged.
 */
import { parseLeaseDate } from '@core/features/leases/rules';
import type {
  ChecklistAmenity,
  ChecklistFormComponent,
  ChecklistGroup,
  ChecklistItem,
  ChecklistItemType,
  ChecklistOffer,
  CommunityDocumentRef,
  FormResponse,
  MoveInChecklist,
} from '@core/features/move-in-checklist/types';
import { withoutNulls } from '@core/services/network/without-nulls';
import { toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { DAY_MS } from '@core/services/time/durations';
import { ownValue } from '@core/services/utilities/own-value';

/**
 * Accepts the service's names as well as the app's own, so an offer that already carries the app's
 * type keeps it. INPUT_TYPE_MAP does the same for form fields.
 */
export const TYPE_MAP: Record<string, ChecklistItemType> = {
  smart_submission_payments: 'PAYMENT',
  form: 'SUBMIT_FORM',
  PAYMENT: 'PAYMENT',
  SUBMIT_FORM: 'SUBMIT_FORM',
  EXPERIENCE_BOOKING: 'EXPERIENCE_BOOKING',
};
export const INPUT_TYPE_MAP: Record<string, string> = {
  TEXT: 'INPUT_TEXT',
  FILE: 'FILE_UPLOAD',
  SELECT: 'SINGLE_SELECT',
  CHECKBOX: 'CHECKBOX',
  INPUT_TEXT: 'INPUT_TEXT',
  FILE_UPLOAD: 'FILE_UPLOAD',
  SINGLE_SELECT: 'SINGLE_SELECT',
  COMMUNITY_DOCUMENT_LINK: 'COMMUNITY_DOCUMENT_LINK',
  LINK: 'LINK',
};

/**
 * Text that isn't JSON comes back unchanged instead of throwing, so one broken form can't take
 * down the whole checklist. After parsing, a value that is still a string means it couldn't be
 * read, which componentsOf and answersOf check for.
 */
function parseOrKeep<Value>(value: Value): Value {
  try {
    return typeof value === 'string' ? withoutNulls(JSON.parse(value)) : value;
  } catch {
    return value;
  }
}

export const parseItemJsonFields = <Item extends ChecklistOffer>(item: Item): Item => ({
  ...item,
  formJson: parseOrKeep(item.formJson),
  formResponseJson: parseOrKeep(item.formResponseJson),
});

/**
 * The normalized fields follow the spread so that they win over the raw ones. An offer without an
 * id is named by its position, so the first becomes item-0, and an unknown type is treated as a
 * form.
 */
export const transformOffer = (offer: ChecklistOffer, index: number): ChecklistItem => ({
  ...parseItemJsonFields(offer),
  id: offer.id ?? `item-${index}`,
  // Reservations have their ids as text.
  bookingId: offer.bookingId && String(offer.bookingId),
  type: ownValue(TYPE_MAP, offer.type) ?? 'SUBMIT_FORM',
  completionTime: offer.completionTime ?? null,
  attachments: offer.attachments ?? [],
});

/**
 * The caller in requests.ts passes the lease id, which fills both id fields. Without a due date,
 * one is set 30 days from the moment of the transform, so it moves on with each read. An empty
 * group gives a valid checklist without tasks.
 */
export const transformOfferGroup = (group: ChecklistGroup, residentId: string): MoveInChecklist => ({
  id: String(group.id ?? group.groupType ?? `checklist-${residentId}`),
  residentId,
  leaseId: residentId,
  name: group.name ?? '',
  type: group.type ?? group.groupType ?? '',
  status: group.status ?? '',
  dueDate: group.dueDate || new Date(Date.now() + 30 * DAY_MS).toISOString(),
  items: (group.items ?? group.offers ?? []).map(transformOffer),
});

/**
 * Keeps the entries marked as community documents and drops the type, which has done its work by
 * then.
 */
export const transformCommunityDocumentsResponse = ({
  documents = [],
}: {
  documents?: (CommunityDocumentRef & { type?: string })[];
}): CommunityDocumentRef[] =>
  documents
    .filter(({ type }) => type === 'COMMUNITY_DOCUMENT')
    .map(({ id, name, description }) => ({ id, name, description }));

/**
 * A missing or null list becomes an empty one. The title is preferred to the name, and an empty
 * title falls through to it.
 */
export const transformAmenitiesResponse = (
  list?: { id: string; title?: string; name?: string; propertyAddress?: string; imageUrl?: string }[] | null,
): ChecklistAmenity[] =>
  (list ?? []).map(({ id, title, name, propertyAddress, imageUrl }) => ({
    id: String(id),
    name: title || name || '',
    propertyAddress: propertyAddress ?? '',
    thumbnailUrl: imageUrl,
  }));

/**
 * A form that couldn't be read is still a string here and yields no fields. A field type that the
 * map doesn't know is kept, not dropped, so a caller can still see it.
 */
export const componentsOf = ({ formJson }: ChecklistItem) =>
  (typeof formJson === 'string' ? [] : (formJson?.sections ?? []))
    .flatMap(({ components = [] }) => components)
    .map((one) => ({ ...one, type: ownValue(INPUT_TYPE_MAP, one.type) ?? one.type }));
/** The stored answers, without files that have been deleted since. */
export function answersOf({ formResponseJson, attachments }: ChecklistItem): FormResponse {
  // Answers that are lists hold file addresses and are compared with the attachments. Other
  // answers pass through. If every file of a field was deleted, an empty list remains, which
  // isAnswered rejects for a required field.
  const stored = typeof formResponseJson === 'string' ? {} : (formResponseJson ?? {});
  const submitted = new Set(attachments.map(({ gcsUri }) => gcsUri));
  return Object.fromEntries(
    Object.entries(stored).map(([id, answer]) => [
      id,
      Array.isArray(answer) ? answer.filter((uri) => submitted.has(uri)) : answer,
    ]),
  );
}

/**
 * Compares with null exactly, which works because transformOffer turns a missing time into null.
 */
export const getItemStatus = ({ completionTime }: ChecklistItem) =>
  completionTime === null ? 'incomplete' : 'completed';
export const isApproved = (item: ChecklistItem) => item.approvalStatus?.toUpperCase() === 'APPROVED';
export const canDeleteSubmittedChecklistAttachments = (item: ChecklistItem) => !isApproved(item);
/**
 * Stricter than getItemStatus: a task that was handed in but awaits approval is "completed" there,
 * yet doesn't count towards progress here.
 */
export const isItemCompletedForStats = (item: ChecklistItem) =>
  Boolean(item.completionTime) && (!item.approvalRequired || isApproved(item));

/**
 * Optional tasks count on neither side. With 1 of 3 required tasks done the result is 33 percent;
 * with none required, dividing by 1 gives 0 instead of NaN.
 */
export function computeChecklistStats(items: ChecklistItem[]) {
  const required = items.filter((item) => item.required);
  const completedCount = required.filter(isItemCompletedForStats).length;
  return {
    completedCount,
    totalCount: required.length,
    percentage: Math.round((completedCount * 100) / (required.length || 1)),
  };
}

/**
 * Part of a day counts as a whole one, so an hour left gives 1. A date that can't be parsed gives
 * NaN, which "|| 0" turns into 0, as does a date in the past.
 */
export const computeDaysRemaining = (dueDate = '') =>
  Math.max(0, Math.ceil((Date.parse(dueDate) - Date.now()) / DAY_MS) || 0);

/** A due date without a time begins at the member's midnight, not at that of UTC. */
export function describeTimeLeft(dueDate: string): string {
  // Writing the local date with its offset makes Date.parse read the same moment back. A bare
  // 2027-01-05 would be taken as midnight UTC and shift the count by the member's offset. At 20:00
  // on January 4 four hours remain, which makes 1 day.
  const days = computeDaysRemaining(formatDate(parseLeaseDate(dueDate), 'YYYY-MM-DDTHH:mm:ssZ'));
  if (days === 0) return 'Due now';
  return days === 1 ? '1 day left' : `${days} days left`;
}

/** From the day after the one on which it is due. Until then, members look up here what they have reserved for the move. */
export const isMoveInOver = ({ items, dueDate }: MoveInChecklist) =>
  toLocalDay(new Date()) > parseLeaseDate(dueDate) &&
  items.every((item) => !item.required || isItemCompletedForStats(item));

/**
 * Sorts a copy, since sort changes the array it is called on. Required tasks get 0 and the others
 * 1, and the stable sort keeps the service's order within each group.
 */
export const sortChecklistItems = (items: ChecklistItem[]) =>
  [...items].sort((one, other) => Number(!one.required) - Number(!other.required));

/** Open tasks before completed ones, and within each the required ones first. */
export const orderForCard = (items: ChecklistItem[]) =>
  ['incomplete', 'completed'].flatMap((status) =>
    sortChecklistItems(items).filter((item) => getItemStatus(item) === status),
  );

/**
 * An optional field passes whatever it holds. A required text must have more than spaces, a file
 * field needs its minimum of files (one by default), and a checkbox must be ticked. Other types,
 * such as links, ask for nothing and pass.
 */
export function isAnswered({ type, required, validation }: ChecklistFormComponent, answer?: FormResponse[string]) {
  if (!required) return true;
  if (type === 'INPUT_TEXT' || type === 'SINGLE_SELECT') return typeof answer === 'string' && answer.trim() !== '';
  if (type === 'FILE_UPLOAD') return (Array.isArray(answer) ? answer.length : 0) >= (validation?.min_files ?? 1);
  return type !== 'CHECKBOX' || answer === true;
}

/**
 * Has the flat shape that updateChecklistItem takes: the key of the task next to its answer. The
 * booking variant below carries a bookingId in place of the form.
 */
export const buildFormSubmitPayload = (
  leaseId: string,
  checklistId: string,
  itemId: string,
  formResponse: FormResponse,
) => ({ leaseId, checklistId, itemId, formResponse });
export const buildBookingSubmitPayload = (leaseId: string, checklistId: string, itemId: string, bookingId: string) => ({
  leaseId,
  checklistId,
  itemId,
  bookingId,
});
