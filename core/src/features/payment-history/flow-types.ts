/** Codes that no rule below would name. */
const FIXED_LABELS: Readonly<Record<string, string>> = { OFF_PLATFORM: 'Off Platform' };

const FLOW_LABELS = ['Venmo', 'Check', 'Online', 'Mortgage', 'Off Platform', 'Zelk Rewards Corvanta'];

/** Paid from the bank account behind the program's first card: neither side of the network counts these. */
const isOf = (code: string, prefix: string) => code.startsWith(prefix) && !code.includes('ZELK_PROTECT');

export const isInNetworkFlowType = (code: string) => isOf(code, 'IN_NETWORK_');
export const isOutOfNetworkFlowType = (code: string) => isOf(code, 'OUT_OF_NETWORK_');

export const isPaymentFlowType = (value: unknown): value is string =>
  typeof value === 'string' &&
  (FLOW_LABELS.includes(value) || isInNetworkFlowType(value) || isOutOfNetworkFlowType(value));

/** The service sends a flow's code or its label; members read the label. */
export function flowLabel(flowType: string): string {
  const fixed = Object.hasOwn(FIXED_LABELS, flowType) ? FIXED_LABELS[flowType] : undefined;
  if (fixed) return fixed;
  if (isInNetworkFlowType(flowType)) return 'Zelk Corvanta';
  if (!isOutOfNetworkFlowType(flowType)) return flowType;
  if (flowType.includes('VENMO')) return 'Venmo';
  if (flowType.includes('RPPS')) return 'Mortgage';
  return flowType.includes('PHYSICAL_CHECK') ? 'Check' : 'Online';
}
