/*
 * Records which upload belongs to which member's document, and finds the documents that count by
 * looking up their files in storage.
 */
import { piece, type World } from '../../kit/world.ts';
import { findUpload } from './storage.ts';

export interface VerificationDocument {
  memberId: string;
  externalId: string;
  documentType: string;
  replace: boolean;
  uploadId: string;
}

export const verificationDocuments = piece('uploads.documents', (): VerificationDocument[] => []);

/** The documents whose files have arrived, oldest first. A replacement only counts once its own file is there. */
export function documentsFor(
  world: World,
  { memberId, externalId, documentType }: Pick<VerificationDocument, 'memberId' | 'externalId' | 'documentType'>,
): VerificationDocument[] {
  const arrived = verificationDocuments(world).filter(
    (document) =>
      document.memberId === memberId &&
      document.externalId === externalId &&
      document.documentType === documentType &&
      findUpload(world, document.uploadId)?.file,
  );
  // Everything before the last replacement drops out: of first, replacement, addition the latter
  // two remain. Without a replacement the index is -1, which is raised to 0 to keep them all.
  const lastReplacement = arrived.findLastIndex(({ replace }) => replace);
  return arrived.slice(Math.max(0, lastReplacement));
}
