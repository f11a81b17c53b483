import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { mapLegacyMethodToCorvanta } from '@core/features/autopay/adapters';
import {
  AutopayErrorMessages,
  isPaymentAmountExceedsMaximumError,
  isPlaidLinkRequiredError,
} from '@core/features/autopay/errors';
import {
  autopaymentMethodOf,
  findAutopayAccount,
  paymentIdsOf,
  transformValuesToAutopayRequest,
} from '@core/features/autopay/request-builders';
import { EVERY_DAY_OF_MONTH } from '@core/features/autopay/schedule';
import { getAutopayPropSettings, isAutopaySetUp, selectCurrentAutopay } from '@core/features/autopay/selectors';
import { selectAutopayState } from '@core/features/autopay/state';
import type { AutoPayPaymentType, AutopayConfig } from '@core/features/autopay/types';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useFormDraft } from '@core/features/store/form-drafts';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatEntry, unmaskEntry } from '@kit/controls/text-entries/entry-formats';
import { type FormFailure, useZodForm } from '@kit/screen/form';
import * as z from '@platform/validation/zod.ahead';
import { createContext, use, useState } from 'react';
import { useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { describeMinimum } from '../payment-amount/rules';
import { useAmountLimits } from '../payment-amount/use-amount-limits';
import { keyOfAccount } from '../payment-method/payment-items';
import { useRentMethods } from '../payment-method/use-rent-methods';
import {
  offeredPaymentTypes,
  useAutopayDateSelection,
  useAutopayPaymentScheduleConstraints,
  useAutopayValidation,
} from './rules';
import { useHousehold } from './use-household';
import { HAS_CHANGED, useSaveAutopay } from './use-save-autopay';

const MAX_AMOUNT = 100_000;

/** Digits, and an amount as typed. Only the field of the chosen kind is validated. */
type Entries = { percentage: string; amount: string };

type Choices = { type?: AutoPayPaymentType; day?: number; method?: WalletAccount; entries?: Partial<Entries> };

const readAmount = (text: string) => Number(unmaskEntry('currency', text));

function amountError(amount: number, minimumAmount: number) {
  if (!(amount >= 1)) return 'Payments must be at least $1';
  if (amount < minimumAmount) return describeMinimum(minimumAmount);
  return amount > MAX_AMOUNT ? AutopayErrorMessages.PAYMENT_AMOUNT_EXCEEDS_MAXIMUM : undefined;
}

const entry = (errorOf: (text: string) => string | undefined | false) =>
  z.string().superRefine((text, context) => {
    const message = errorOf(text);
    if (message) context.addIssue({ code: 'custom', message });
  });

function paymentTypeOf(config?: AutopayConfig): AutoPayPaymentType | undefined {
  if (!config) return undefined;
  if (config.payInFull) return 'FULL';
  return config.percentageOfBalance ? 'PERCENTAGE' : 'FIXED';
}

/** Where a refusal shows. Only the field of the chosen kind is on screen, and the full balance has none. */
function fieldOf(paymentType?: AutoPayPaymentType, code?: string): keyof Entries | undefined {
  if (paymentType === 'PERCENTAGE' && code === 'AUTOPAY_SHARE_EXCEEDED') return 'percentage';
  return paymentType === 'FIXED' && isPaymentAmountExceedsMaximumError(code) ? 'amount' : undefined;
}

/** The setup form. Choices that the household's rules don't allow, or no longer allow, give way to ones they do. */
export function useAutopayForm(onSaved: (saved: AutopayConfig, isChange: boolean) => void, startOver: () => void) {
  const wallet = useWallet();
  const methods = useRentMethods();
  const household = useHousehold();
  const settings = useSelector(getAutopayPropSettings);
  const { useZelkCash } = useSelector(selectAutopayState);
  const { minimumAmount } = useAmountLimits();
  const current = useSelector(selectCurrentAutopay);
  const [existing] = useState(isAutopaySetUp(current) ? current : undefined);
  // What was turned off on another device in the meantime is turned on again, and the button has to say so.
  const isChange = existing !== undefined && isAutopaySetUp(current);
  const save = useSaveAutopay();
  const { capPercentageValue, validatePercentage } = useAutopayValidation(household);

  const { draft = {}, save: keep, clear } = useFormDraft<Choices>(`autopay:${useSelector(selectUnitUuid)}`);
  const kept: Choices = existing ? {} : draft;
  /** Before the member chooses. The household or the wallet may offer something else by the time they return. */
  const [offered] = useState({
    method: wallet.defaultBankAccount,
    percentage: String(Math.max(capPercentageValue(100), 0)),
  });

  const [chosenType, setPaymentType] = useState(kept.type ?? paymentTypeOf(existing));
  const [chosenDay, setDay] = useState(kept.day ?? existing?.paymentDayOfMonth);
  const [chosenMethod, setChosenMethod] = useState(
    existing ? findAutopayAccount(existing, wallet) : (kept.method ?? offered.method),
  );
  // An autopay from any other method has it off without the member's choice.
  const isFromZelkCard = mapLegacyMethodToCorvanta(existing?.autopaymentMethod) === 'ZELK_CARD';
  const [zelkCashEnabled, setZelkCashEnabled] = useState(isFromZelkCard ? existing?.useZelkCash === true : useZelkCash);
  const [needsBankLink, setNeedsBankLink] = useState(false);

  const isChosen = (account: WalletAccount) => chosenMethod && keyOfAccount(account) === keyOfAccount(chosenMethod);
  const usable = methods.filter((method) => !method.isDisabled).map((method) => method.account);
  const adding = useAddedMethod(usable, chooseMethod);
  const account = usable.find(isChosen);
  const offeredTypes = offeredPaymentTypes(useAutopayPaymentScheduleConstraints(household));
  const paymentType = offeredTypes.find((type) => type === chosenType) ?? offeredTypes[0];

  const form = useZodForm({
    schema: z.object({
      percentage: entry((text) => paymentType === 'PERCENTAGE' && validatePercentage(Number(text)).error),
      amount: entry((text) => paymentType === 'FIXED' && amountError(readAmount(text), minimumAmount)),
    }),
    defaultValues: {
      percentage: existing?.percentageOfBalance ? String(existing.percentageOfBalance) : offered.percentage,
      amount: existing?.amount ? formatEntry('currency', existing.amount.toFixed(2)) : '',
      ...kept.entries,
    },
    mode: 'onChange',
    onSubmit,
  });
  const percentageValue = Number(useWatch({ control: form.control, name: 'percentage' }));
  const constraints = useAutopayPaymentScheduleConstraints({ ...household, paymentType, percentageValue });

  const listedDays = settings.autopayDueListRange.map((day) => Number.parseInt(day, 10));
  const allowedDays = [listedDays, household.autopaySplitDayList].find((days) => days.length > 0);
  const isPercentageSplit = constraints.isPercentageTab && percentageValue !== 100;
  const roommateSelectedDay = household.otherMembersConfigs.find((other) => other.paymentDayOfMonth)?.paymentDayOfMonth;
  const dates = useAutopayDateSelection({
    ...household,
    availableDays: [...new Set(allowedDays ?? EVERY_DAY_OF_MONTH)].sort((one, other) => one - other),
    requiredDueDate: settings.autopayRequiredDueDate,
    roommateSelectedDay: roommateSelectedDay ?? undefined,
    isPercentageSplit,
  });
  const pickedDay = dates.availableDays.find((day) => day === chosenDay) ?? dates.availableDays[0] ?? 1;
  // The payment service runs every split on the 1st.
  const day = isPercentageSplit && !household.isCorvantaAutopay ? 1 : (dates.lockedDay ?? pickedDay);

  function clearRefusal() {
    form.clearErrors('root');
    setNeedsBankLink(false);
  }

  function chooseMethod(method: WalletAccount) {
    // What the button has said was about the former one.
    clearRefusal();
    setChosenMethod(method);
  }

  async function onSubmit(entries: Entries): Promise<FormFailure<Entries> | undefined> {
    if (!account) return { message: 'Choose a payment method.' };
    const autopaymentMethod = autopaymentMethodOf(account);
    const values = {
      paymentType,
      percentagePaymentAmount: Number(entries.percentage),
      fixedPaymentAmount: readAmount(entries.amount),
      paymentDayOfMonth: day,
      autopaymentMethod,
      ...paymentIdsOf(account),
      zelkProtectOn: existing?.zelkProtectOn ?? false,
      zelkCashEnabled: zelkCashEnabled && autopaymentMethod === 'CARDLESS_CARD',
      payWithPointsStrategy: existing?.payWithPointsStrategy ?? 'DISABLED',
      pointAmount: existing?.pointAmount,
    };
    const request = transformValuesToAutopayRequest(values, household.isCorvantaAutopay);
    const result = await save(request, isChange ? existing : undefined);
    if (result.saved) {
      clear();
      onSaved(result.saved, isChange);
      return undefined;
    }
    if (result.message === HAS_CHANGED) {
      startOver();
      return undefined;
    }
    setNeedsBankLink(isPlaidLinkRequiredError(result.code));
    return { message: result.message, field: fieldOf(paymentType, result.code) };
  }

  function keepChoices() {
    const { percentage, amount } = form.getValues();
    keep({
      type: chosenType,
      day: chosenDay,
      method: chosenMethod === offered.method ? undefined : chosenMethod,
      entries: percentage === offered.percentage ? { amount } : { amount, percentage },
    });
  }

  return {
    form,
    /** For whoever goes back, perhaps to see how much rent is due. Changes to an autopay that is on are given up. */
    keep: existing ? undefined : keepChoices,
    household,
    constraints,
    isChange,
    methods,
    account,
    setMethod(method: WalletAccount) {
      adding.forget();
      chooseMethod(method);
    },
    expectMethod: adding.expect,
    needsBankLink,
    beginBankLink() {
      clearRefusal();
      // An account that is to pay off the Zelk Card doesn't take its place.
      if (checkIsBankAccount(account)) adding.expect();
      else adding.forget();
    },
    zelkCashEnabled,
    setZelkCashEnabled,
    offeredTypes,
    paymentType,
    setPaymentType,
    percentageValue,
    cappedPercentage: capPercentageValue(percentageValue),
    ...dates,
    day,
    isRoommatesDay: day === roommateSelectedDay,
    setDay,
  };
}

export const AutopayFormContext = createContext<ReturnType<typeof useAutopayForm> | undefined>(undefined);

export function useCorvantaAutopay() {
  const form = use(AutopayFormContext);
  if (!form) throw new Error('useCorvantaAutopay must be used within the autopay setup screen');
  return form;
}
