import { askPartner } from '@platform/partner-sheet';
import { postToPartner } from '@platform/partner-sheet/post-to-partner';

export interface SignatureRequest {
  esignatureId: string;
  signerId: string;
  title: string;
  /** The key terms, as label → value. */
  details: Record<string, string>;
}

/** Stands in for the property's e-signature provider. Rejects when the signature could not be confirmed. */
export async function requestSignature({
  esignatureId,
  signerId,
  title,
  details,
}: SignatureRequest): Promise<'signed' | 'canceled'> {
  const choice = await askPartner({
    partner: 'E-signature',
    icon: 'signature-regular',
    title,
    message: 'Your electronic signature is as binding as one on paper.',
    details,
    choices: { sign: 'Agree and sign' },
    simulate: { fail: 'Signing fails' },
  });
  if (choice === 'fail') throw new Error('The document could not be signed.');
  if (choice !== 'sign') return 'canceled';
  await postToPartner('/e-signature/signatures', { esignatureId, signerId });
  return 'signed';
}
