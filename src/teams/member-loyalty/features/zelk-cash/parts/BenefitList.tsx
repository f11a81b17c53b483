import type { Cents } from '@core/services/format/money';
import { LoadingRowGroup } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import type { ComponentType } from 'react';
import { useGetZelkCashRedemptions } from '../requests';
import type { ZelkCashBenefit } from '../types';
import { useZelkCashBalance } from '../use-zelk-cash-balance';

export interface BenefitProps {
  benefit: ZelkCashBenefit;
  /** The member's Zelk Cash; undefined while it isn't known. */
  availableBalance?: Cents;
}

/** Loads the benefits and renders an `Item` for each. */
export function BenefitList({ Item }: { Item: ComponentType<BenefitProps> }) {
  const { balance } = useZelkCashBalance();
  return (
    <QueryView
      query={useGetZelkCashRedemptions(undefined, { refetchOnFocus: true })}
      errorTitle="We couldn’t load your benefits"
      loading={<LoadingRowGroup count={3} />}
      empty={
        <EmptyState
          icon="gift-regular"
          title="Nothing to redeem right now"
          text="Check back soon for new partner credits."
        />
      }
    >
      {(benefits) =>
        benefits.map((benefit) => <Item key={benefit.backendItemId} benefit={benefit} availableBalance={balance} />)
      }
    </QueryView>
  );
}
