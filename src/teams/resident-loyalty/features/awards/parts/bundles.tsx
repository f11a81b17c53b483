import {
  describeBundle,
  getBundleBaseItemConfigByAwardUnit,
  getRentConcessionAmortizationText,
  useGetBundleItemConfigBase,
} from '@core/features/awards/bundles';
import { type AwardBundle, type AwardBundleItem, AwardUnit } from '@core/features/awards/types';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Strong } from '@kit/screen/text';
import { useSheetWork } from '@kit/sheets/sheet-work';
import { Box } from '@kit/styles/Box';
import { ChoiceRow } from '../../lease/parts/ChoiceRow';

const ICONS: Partial<Record<AwardUnit, IconToken>> = {
  GIFT_CARD: 'card-dollar-regular',
  LYFT_CREDIT: 'car-front-regular',
  FIXED_POINT_AMOUNT: 'zelk-points-regular',
  ZELK_CREDIT: 'dumbell-regular',
  ZELK_CASH: 'dollar-coins-regular',
  RENT_CONCESSION: 'house-simple-regular',
};

export function useGetBundleItemConfig() {
  const baseConfigs = useGetBundleItemConfigBase();
  function getBundleItemConfigByAwardUnit(unit: AwardUnit) {
    const base = baseConfigs.getBundleBaseItemConfigByAwardUnit(unit);
    if (!base) return null;
    const token = ICONS[unit];
    const size = unit === AwardUnit.giftCard ? 'content-md' : 'content-sm';
    return { ...base, icon: token && <Icon token={token} size={size} /> };
  }
  return { getBundleItemConfigByAwardUnit };
}

export interface Reward {
  icon: IconToken;
  title: string;
  description: string;
}

export const convertOptionToReward = ({ items }: Pick<AwardBundle, 'items'>, amortizationStrategy?: string): Reward[] =>
  items.flatMap((item) => {
    const config = getBundleBaseItemConfigByAwardUnit(item.unit);
    if (!config) return [];
    const spreading = item.unit === AwardUnit.rent ? getRentConcessionAmortizationText(amortizationStrategy) : '';
    return {
      icon: ICONS[item.unit] ?? 'gift-box-regular',
      title: config.getDisplayText(item),
      description: config.description + spreading,
    };
  });

export function BundleItemCard({ bundleItem }: { bundleItem: AwardBundleItem }) {
  const config = useGetBundleItemConfig().getBundleItemConfigByAwardUnit(bundleItem.unit);
  if (!config) return null;
  return (
    <Box flexDirection="row" alignItems="center" gap="between-sm">
      {config.icon && (
        <Box w={24} alignItems="center">
          {config.icon}
        </Box>
      )}
      <Box flex={1}>
        <Strong.Xxs>{config.getDisplayText(bundleItem)}</Strong.Xxs>
      </Box>
    </Box>
  );
}

export const BundleItems = ({ items }: Pick<AwardBundle, 'items'>) =>
  items.map((item) => <BundleItemCard key={`${item.unit}-${item.amountStrategy}`} bundleItem={item} />);

const BundleCard = ({
  bundle,
  ...choice
}: {
  bundle: AwardBundle;
  isSelected: boolean;
  isDisabled?: boolean;
  onPress: () => void;
}) => (
  <ChoiceRow {...choice}>
    {convertOptionToReward(bundle).length > 0 ? (
      <BundleItems items={bundle.items} />
    ) : (
      <Strong.Xxs>{describeBundle(bundle)}</Strong.Xxs>
    )}
  </ChoiceRow>
);

interface ChoicesProps {
  bundles: AwardBundle[];
  selectedId?: string | null;
  /** While a choice is being sent. */
  isDisabled?: boolean;
  onSelect: (bundle: AwardBundle) => void;
}

/** A sheet around them stays open meanwhile: it alone tells that a choice wasn't saved. */
export function BundleChoices({ bundles, selectedId, isDisabled = false, onSelect }: ChoicesProps) {
  useSheetWork(isDisabled);
  return (
    <Box role="radiogroup" accessibilityLabel="Reward" gap="between-sm">
      {bundles.map((bundle) => (
        <BundleCard
          key={bundle.id}
          bundle={bundle}
          isSelected={bundle.id === selectedId}
          isDisabled={isDisabled}
          onPress={() => onSelect(bundle)}
        />
      ))}
    </Box>
  );
}
