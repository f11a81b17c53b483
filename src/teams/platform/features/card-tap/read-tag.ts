import type { NdefRecord, NfcTag } from '@platform/nfc/types';

const WELL_KNOWN = 1;

/** What the first byte of a URI record stands for, by the NFC Forum's table. */
const PREFIXES = [
  '',
  'http://www.',
  'https://www.',
  'http://',
  'https://',
  'tel:',
  'mailto:',
  'ftp://anonymous:anonymous@',
  'ftp://ftp.',
  'ftps://',
  'sftp://',
  'smb://',
  'nfs://',
  'ftp://',
  'dav://',
  'news:',
  'telnet://',
  'imap:',
  'rtsp://',
  'urn:',
  'pop:',
  'sip:',
  'sips:',
  'tftp:',
  'btspp://',
  'btl2cap://',
  'btgoep://',
  'tcpobex://',
  'irdaobex://',
  'file://',
  'urn:epc:id:',
  'urn:epc:tag:',
  'urn:epc:pat:',
  'urn:epc:raw:',
  'urn:epc:',
  'urn:nfc:',
];

const typeOf = ({ type }: NdefRecord) => (typeof type === 'string' ? type : String.fromCharCode(...type));

/** The address in the tag's first record. Records behind it are never read. */
export function decodeFirstUriRecord(tag: NfcTag | null | undefined): string | null {
  const record = tag?.ndefMessage?.[0];
  if (!record || record.tnf !== WELL_KNOWN || typeOf(record) !== 'U') return null;
  const [prefix = 0, ...rest] = record.payload;
  return (PREFIXES[prefix] ?? '') + new TextDecoder().decode(new Uint8Array(rest));
}

/** The code of this tap: the first "token" of the address, which may be no more than a query. */
export function extractActivationCode(uri: string | null | undefined): string | null {
  if (!uri) return null;
  try {
    return new URL(uri, 'https://zelk.example').searchParams.get('token');
  } catch {
    return null;
  }
}
