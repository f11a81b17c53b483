import { requireAccessToken } from '@app/teams/platform/features/session/session-manager';
import { getCentrifugoUrl } from '@concierge/channel/protocol';
import { getApiHosts } from '@core/services/config/hosts';
import { asCents, type Cents } from '@core/services/format/money';
import { crashReporting } from '@platform/crash-reporting';
import type { CrashLevel } from '@platform/crash-reporting/types';
import { connectLiveDocuments } from '@platform/live-documents';
import type { LiveDocuments } from '@platform/live-documents/types';

/** The payment state of an entry, as the service writes it. */
export enum PaymentStatus {
  PAID = 'PAID',
  UNPAID = 'UNPAID',
}

/** One item of a check that is split by item. */
export interface SplitItemEntry {
  id: string;
  name: string;
  amountCents: Cents;
  quantity: number;
  /** The payer who marked it. */
  selectedBy: string | null;
  paymentStatus: string | null;
  /** The check's item that it stands for. */
  itemId: string | null;
}

let connection: { memberId: string; documents: LiveDocuments } | undefined;

/** One connection for all of a member's listeners. */
export function getLiveDocuments(memberId: string): LiveDocuments {
  if (connection?.memberId !== memberId) {
    const { apiHost } = getApiHosts();
    const config = { apiHost, socketUrl: getCentrifugoUrl(apiHost), memberId, getToken: requireAccessToken };
    connection = { memberId, documents: connectLiveDocuments(config) };
  }
  return connection.documents;
}

/** A copy that the document store can hold: it knows null, but no absent values. */
export function sanitizeForFirestore(value: unknown): unknown {
  if (value === undefined || value === null) return null;
  if (Array.isArray(value)) return value.map(sanitizeForFirestore);
  if (typeof value !== 'object') return value;
  const present = Object.entries(value).filter(([, field]) => field !== undefined);
  return Object.fromEntries(present.map(([name, field]) => [name, sanitizeForFirestore(field)]));
}

export function safeParseFirebaseItem(document: Partial<SplitItemEntry> | null | undefined): Partial<SplitItemEntry> {
  if (!document) return {};
  const { id, name, amountCents, quantity, selectedBy, paymentStatus, itemId } = document;
  return {
    id: id ?? '',
    name: name ?? '',
    amountCents: amountCents ?? asCents(0),
    quantity: quantity ?? 1,
    selectedBy: selectedBy ?? null,
    paymentStatus: paymentStatus ?? null,
    itemId: itemId ?? null,
  };
}

export const createSafeUpdatePayload = (selectedBy?: string | null) =>
  sanitizeForFirestore({ selectedBy }) as Record<string, unknown>;

export const logFirestoreOperation = (
  message: string,
  data: Record<string, unknown> = {},
  level: CrashLevel = 'info',
) => crashReporting.addBreadcrumb({ category: 'firebase.firestore', message, level, data });

/** What a failure may say in a log. */
export const describeFailure = (failure: unknown) => {
  const { code, message } = (failure ?? {}) as { code?: unknown; message?: unknown };
  return { errorCode: code, errorMessage: message };
};
