/** What the two verification screens are opened with. A link brings the id alone. */
export interface VerificationParams {
  accountId: string;
  verificationStatus?: string;
  /** The account's bank can be linked through the bank-linking kit. */
  canLinkInstantly?: boolean;
  onVerificationPassed?: () => void;
}
