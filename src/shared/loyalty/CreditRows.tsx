import { useAvaliableCredits } from '@core/features/loyalty-credits/hooks';
import type { AvailableCreditItem } from '@core/features/loyalty-credits/types';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingRowGroup } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { ProgressiveRows } from '../offers/ProgressiveRows';
import { useCreditRouting } from './credit-routing';
import { EMPTY_TEXTS } from './credit-texts';

interface CreditRowItemProps {
  icon: IconToken;
  title: string;
  description?: string;
  onPress?: () => void;
}

export const CreditRowItem = ({ icon, title, description, onPress }: CreditRowItemProps) => (
  <ItemRow icon={icon} title={title} note={description} trailing={onPress && <Caret />} onPress={onPress} />
);

const canOpen = ({ isRedeemed, isExpired }: AvailableCreditItem) => !isRedeemed && !isExpired;

/** A list of credits with its loading, error and empty states. An available credit opens the screen where it is spent. */
export function CreditRows({ show }: { show: 'unredeemed' | 'redeemed' }) {
  const credits = useAvaliableCredits();
  const { handleCreditPress } = useCreditRouting();
  const { isLoading, isFetching, error, refetch } = credits;
  const isUnreadable = show === 'unredeemed' && credits.hasUnknownCredit;
  return (
    <QueryView
      query={{
        currentData: isLoading ? undefined : credits[show],
        isError: Boolean(error) || isUnreadable,
        error,
        isFetching,
        refetch,
      }}
      errorTitle="We couldn’t load your credits"
      loading={<LoadingRowGroup />}
      empty={<EmptyState icon="ticket-regular" {...EMPTY_TEXTS[show]} />}
    >
      {(items) => (
        <RowGroup>
          <ProgressiveRows>
            {items.map((item) => (
              <CreditRowItem
                key={item.id}
                icon={item.config.icon}
                title={item.config.middle.label}
                description={item.description}
                onPress={canOpen(item) ? () => handleCreditPress(item.config.screen) : undefined}
              />
            ))}
          </ProgressiveRows>
        </RowGroup>
      )}
    </QueryView>
  );
}
