import { useLacksZelkCard } from '@app/shared/wallet/use-lacks-zelk-card';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useState } from 'react';

export type BillPayOption = 'VENMO' | 'CHECK' | 'PROPERTY';

interface Options<Option> {
  initialOption?: Option;
  onSelect?: (option: Option) => void;
}

export function useBillPayOptionSelection<Option = BillPayOption>({ initialOption, onSelect }: Options<Option> = {}) {
  const { navigateTo } = useZelkNavigation();
  const lacksZelkCard = useLacksZelkCard();
  const [selectedOption, select] = useState(initialOption);
  return {
    selectedOption,
    lacksZelkCard,
    setSelectedOption(option: Option) {
      select(option);
      onSelect?.(option);
    },
    /** Tells a member without the card that they need it. */
    validateZelkCard(title: string, { context }: { context?: string } = {}): boolean {
      if (lacksZelkCard) navigateTo('ZelkCardNotFound', { title, context });
      return !lacksZelkCard;
    },
  };
}
