const MOST_STARS = 7;

/** "******1234" */
export function maskLoanNumber(loanNumber: string): string {
  if (loanNumber.length <= 4) return loanNumber;
  return '*'.repeat(Math.min(loanNumber.length - 4, MOST_STARS)) + loanNumber.slice(-4);
}

export function truncateString(text: string | undefined, maximum: number): string {
  if (!text) return '';
  return text.length <= maximum ? text : `${text.slice(0, Math.max(maximum - 3, 0))}...`;
}

/** The first authorization counts as the current one only while it is active. */
export function categorizeAutorizationPayments<Authorization extends { isActive?: boolean }>(
  history: Authorization[] = [],
): { currentAuthorization?: Authorization; authorizationHistory: Authorization[] } {
  const [first, ...rest] = history;
  return first?.isActive
    ? { currentAuthorization: first, authorizationHistory: rest }
    : { authorizationHistory: history };
}
