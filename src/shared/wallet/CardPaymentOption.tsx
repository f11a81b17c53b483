import { PayWith, type PayWithHandle } from '@app/shared/wallet/PayWith';
import type { CardChoiceState } from '@app/shared/wallet/use-card-choice';
import type { Ref } from 'react';

interface Props extends Pick<CardChoiceState, 'payWith'> {
  /** Opens the cards from elsewhere. */
  ref?: Ref<PayWithHandle>;
  /** Says what the card is for when it pays nothing now. */
  note?: string;
}

/** The card that pays for a class. */
export const CardPaymentOption = ({ payWith, ...row }: Props) => <PayWith {...payWith} {...row} />;
