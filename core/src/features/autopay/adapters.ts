import { nextRunDate } from './schedule';
import type { AutopayConfig, AutopaymentMethod, CorvantaAutopayConfig, CorvantaMethodType } from './types';

/** Corvanta's own types pass through, because a change re-sends the adapted record. */
const CORVANTA_METHODS: Record<AutopaymentMethod | CorvantaMethodType, CorvantaMethodType> = {
  BANK_ACCOUNT: 'ACH',
  DEFAULT_LEGACY: 'ACH',
  THIRD_PARTY_CARD: 'CARD',
  ZELK_CREDIT_CARD: 'ZELK_CARD',
  CARDLESS_CARD: 'ZELK_CARD',
  ACH: 'ACH',
  CARD: 'CARD',
  ZELK_CARD: 'ZELK_CARD',
};

export const mapLegacyMethodToCorvanta = (method?: AutopaymentMethod | CorvantaMethodType) =>
  method && CORVANTA_METHODS[method];

function statusOf({ autopayGroupStatus, status }: CorvantaAutopayConfig) {
  if (autopayGroupStatus === undefined) return 'ACTIVE';
  return autopayGroupStatus ?? status ?? 'ACTIVE';
}

const adapt = (config: CorvantaAutopayConfig, payInFull: boolean): AutopayConfig => ({
  id: config.id,
  userId: config.zelkMemberId,
  autopaymentMethod: config.autopayMethodType,
  paymentDayOfMonth: config.paymentDayOfMonth ?? undefined,
  payInFull,
  amount: config.amount ?? undefined,
  percentageOfBalance: config.percentageOfBalance ?? undefined,
  bankAccountId: config.bankAccountId ?? undefined,
  thirdPartyCreditCardId: config.thirdPartyCreditCardId ?? undefined,
  unitUuid: config.unitUuid ?? undefined,
  useZelkCash: config.useZelkCash,
  status: statusOf(config),
  nextProcessingDate: config.paymentDayOfMonth
    ? nextRunDate(config.paymentDayOfMonth, config.lastPaymentDate)
    : undefined,
  lastPaymentDate: config.lastPaymentDate ?? undefined,
  lastFailure: config.lastFailure ?? undefined,
  payRemainderEnabledOnLease: false,
  percentageAllocatedForLease: 0,
  isAutopayTriggeredToday: false,
  zelkProtectOn: false,
  payWithPointsStrategy: 'DISABLED',
  pointAmount: 0,
  corvantaAutopayConfig: config,
});

/** For the result of a save. */
export const adaptAutopayConfigToLegacy = (config: CorvantaAutopayConfig) =>
  adapt(config, config.payInFull ?? config.percentageOfBalance === 100);

/** For an entry of the household's list, whose `payInFull` isn't reliable. */
export const adaptAutopayListConfigToLegacy = (config: CorvantaAutopayConfig) =>
  adapt(config, config.percentageOfBalance === 100);
