import { askPartner } from '@platform/partner-sheet';
import { postToPartner, postToPartnerWithRetry } from '@platform/partner-sheet/post-to-partner';

export interface LivbleSettings {
  token: string;
  environment: 'production' | 'sandbox' | 'development';
  productVariant: 'rent';
  pms: string;
  externalId: string;
  signature: string;
  /** In cents. */
  balance: number;
}

export interface LivbleEventData {
  settlement_id?: string;
  session_id?: string;
  message?: string;
}

export type LivbleListener = (eventType: string, data?: LivbleEventData) => unknown;

export interface LivbleKit {
  /** Shows Livble's own screens until they report "EXPERIENCE_CLOSED" or "ERROR". */
  openExperience(settings: LivbleSettings, listener: LivbleListener, signal: AbortSignal): Promise<void>;
}

interface Offer {
  plans: { count: number; title: string; note: string }[];
  /** Set while a split rent is being repaid. */
  repayment?: { label: string; details: Record<string, string> };
}

const LIVBLE = { partner: 'Livble', icon: 'calendar-check-regular' };

async function repay(token: string, { label, details }: NonNullable<Offer['repayment']>, signal: AbortSignal) {
  const choice = await askPartner({ ...LIVBLE, signal, title: 'Your payment plan', details, choices: { label } });
  if (choice) await postToPartnerWithRetry('/livble/repayments', { token });
  return Boolean(choice);
}

async function split(token: string, { plans }: Offer, emit: LivbleListener, signal: AbortSignal) {
  const choice = await askPartner({
    ...LIVBLE,
    signal,
    title: 'Choose your plan',
    message: 'We pay your rent in full today. Picking a plan makes your first payment.',
    choices: Object.fromEntries(plans.map(({ count, title, note }) => [String(count), { title, note }])),
    simulate: { decline: 'Application is declined', fail: 'Livble fails' },
  });
  if (choice === 'fail') throw new Error('Livble could not finish.');
  if (choice === 'decline') {
    emit('USER_DECLINED');
    const title = 'We can’t offer you a plan right now';
    await askPartner({ ...LIVBLE, signal, title, choices: { close: 'Close' }, cancelLabel: null });
  } else if (choice) {
    emit('USER_APPROVED');
    emit(
      'SPLIT_RENT',
      await postToPartnerWithRetry<LivbleEventData>('/livble/settlements', { token, count: Number(choice) }),
    );
  }
}

/** Stands in for Livble's SDK. */
export const livbleKit: LivbleKit = {
  async openExperience({ token }, emit, signal) {
    try {
      const offer = await postToPartner<Offer>('/livble/offer', { token });
      emit('EXPERIENCE_OPENED');
      if (!offer.repayment) await split(token, offer, emit, signal);
      else if (await repay(token, offer.repayment, signal)) emit('REPAY');
      emit('EXPERIENCE_CLOSED');
    } catch (error) {
      emit('ERROR', { message: String(error) });
    }
  },
};
