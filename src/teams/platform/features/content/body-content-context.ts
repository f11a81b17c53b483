/** Where body content is drawn. */
export enum BodyContentContext {
  TRANSFER_PARTNERS = 'transfer-partners',
}
