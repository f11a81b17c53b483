/**
 * Turns the service's raw documents into ones that have a single status, and words the locations
 * that a document applies to. The list response goes through the normalizer document by document,
 * and each status is derived from the scan and processing statuses unless the service sent one.
 */
export type KnowledgeDocumentStatus = 'pending' | 'processing' | 'processed' | 'failed';

/** A file that a merchant group gives its concierge to answer from. */
export interface KnowledgeDocument {
  id: string;
  fileName: string;
  contentType: string;
  status: KnowledgeDocumentStatus;
  createdAt: string;
  fileSizeBytes?: number;
  /** The locations that it applies to; all of them when empty. */
  merchantIds?: string[];
  uploadedBy?: string;
  description?: string;
  category?: string;
}

interface RawKnowledgeDocument extends Omit<KnowledgeDocument, 'status'> {
  status?: KnowledgeDocumentStatus;
  scanStatus?: string;
  processingStatus?: string;
}

export const ALL_LOCATIONS_LABEL = 'All locations';

export function deriveKnowledgeDocumentStatus(
  scanStatus?: string,
  processingStatus?: string,
  status?: KnowledgeDocumentStatus,
): KnowledgeDocumentStatus {
  if (status) return status;
  const scan = scanStatus?.toUpperCase();
  const processing = processingStatus?.toUpperCase();
  // A failure on either side comes first: a scan that is CLEAN with a processing that FAILED gives
  // 'failed'.
  if (scan === 'QUARANTINED' || processing === 'FAILED') return 'failed';
  // An unfinished scan outweighs processing, so PENDING with PROCESSED is still 'pending'.
  if (scan === 'PENDING' || scan === 'SCANNING') return 'pending';
  if (processing === 'PROCESSED') return 'processed';
  // A clean scan without a processing status already counts as 'processing'; statuses that are
  // missing or unknown give 'pending'.
  return scan === 'CLEAN' || processing === 'PROCESSING' ? 'processing' : 'pending';
}

export const normalizeKnowledgeDocument = (raw: RawKnowledgeDocument): KnowledgeDocument => ({
  id: raw.id,
  fileName: raw.fileName,
  contentType: raw.contentType,
  status: deriveKnowledgeDocumentStatus(raw.scanStatus, raw.processingStatus, raw.status),
  createdAt: raw.createdAt,
  fileSizeBytes: raw.fileSizeBytes,
  merchantIds: raw.merchantIds,
  uploadedBy: raw.uploadedBy,
  description: raw.description,
  category: raw.category,
});

/**
 * A missing response or list becomes an empty list.
 */
export const normalizeKnowledgeDocumentListResponse = (response?: { documents?: RawKnowledgeDocument[] } | null) => ({
  documents: (response?.documents ?? []).map(normalizeKnowledgeDocument),
});

const counted = (count: number, word: string) => `${count} ${word}${count === 1 ? '' : 's'}`;

/** "SoHo, Chelsea and 2 others" */
export function formatMerchantScope(merchantIds: string[] | undefined, locations: { id: string; label: string }[]) {
  if (!merchantIds?.length) return ALL_LOCATIONS_LABEL;
  // Ids without a label drop out before the first two are taken, so a later known location can
  // move up.
  const labels = merchantIds.flatMap((id) => locations.find((location) => location.id === id)?.label || []).slice(0, 2);
  if (labels.length === 0) return counted(merchantIds.length, 'location');
  // Unknown ids count among the others: four ids of which only SoHo is known give "SoHo and 3
  // others".
  const remaining = merchantIds.length - labels.length;
  return remaining === 0 ? labels.join(', ') : `${labels.join(', ')} and ${counted(remaining, 'other')}`;
}
