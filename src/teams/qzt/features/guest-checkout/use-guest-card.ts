import { useVgsCollector } from '@app/shared/card-entry/use-vgs-collector';
import { leadToWrongField, useVgsFieldValidation } from '@app/shared/card-entry/use-vgs-field-validation';
import { CARD_FIELDS, labelsOf } from '@app/shared/card-entry/vault-fields';
import { HTTP_CONFIG } from '@core/services/config/network-config';
import { whileAwake } from '@core/services/submission/sent-requests';
import { isRecord } from '@core/services/utilities/is-record';
import type { VaultCollector } from '@platform/card-vault/types';
import { within } from '@platform/time-limit';
import { useState } from 'react';

const LABELS = labelsOf(CARD_FIELDS);

export interface GuestCard {
  cardToken: string;
  network?: string;
  lastFour: string;
}

const REFUSED = {
  code: 'CARD_REFUSED',
  message: 'Please check your card details and try again.',
  humanReadableMessage: true,
};

const isCard = (answer: unknown): answer is GuestCard =>
  isRecord(answer) && typeof answer.cardToken === 'string' && typeof answer.lastFour === 'string';

/** The vault knows no time limit of its own, and the button would stay busy over a lost connection for good. */
const sendCard = (collector?: VaultCollector) =>
  collector &&
  whileAwake(() =>
    within(HTTP_CONFIG.REQUEST_TIMEOUT, collector.submit('/public/pos/cards', 'POST'), 'The vault timed out'),
  );

/** A guest's card. It is typed into the vault, and the app learns a token and the last four digits. */
export function useGuestCard() {
  const { collector } = useVgsCollector('guest');
  const validation = useVgsFieldValidation(LABELS);
  const [isChecked, setIsChecked] = useState(false);
  const [card, setCard] = useState<GuestCard>();

  /** The card to charge; nothing while its details aren't complete. Throws when the vault refuses it or can't be reached. */
  async function readCard(): Promise<GuestCard | undefined> {
    if (card) return card;
    setIsChecked(true);
    if (!validation.isValid) {
      leadToWrongField(collector, validation.formState);
      return undefined;
    }
    const { status = 0, response } = (await sendCard(collector)) ?? {};
    if (status >= 400 && status < 500) throw REFUSED;
    const answer = response?.ok ? await response.json() : undefined;
    if (!isCard(answer)) throw new Error('The card vault gave no token');
    setCard(answer);
    return answer;
  }

  function dropCard() {
    setCard(undefined);
    setIsChecked(false);
  }

  return { collector, ...validation, isChecked, card, readCard, dropCard };
}
