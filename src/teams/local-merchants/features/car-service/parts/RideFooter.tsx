import type { DiscountedCost } from '@core/features/rides/types';
import { formatCents } from '@core/services/format/money';
import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { Body } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import { Children, type ComponentProps, isValidElement, type ReactNode } from 'react';
import { View } from 'react-native';
import { ErrorMessage } from './controls';
import { Price } from './Price';

/** On one line in larger text, where the button below it must stay in sight. */
export const RideCostContainer = ({ children }: { children: ReactNode }) => (
  <Box
    flexDirection={useHasLargerText() ? 'row' : 'column'}
    flexWrap="wrap"
    columnGap="between-md"
    rowGap="between-xs"
    alignItems="flex-start"
  >
    <Body.Sm>Ride total</Body.Sm>
    {children}
  </Box>
);

/** For a ride that a merchant pays: "Complimentary ride by" over its name. */
export const Content = ({ title, subtitle }: { title: string; subtitle?: string }) => (
  <Box gap="between-xs" alignItems="flex-start">
    <Body.Sm color="element/foreground/content/on-surface-alternate">{subtitle}</Body.Sm>
    <Body.Lg>{title}</Body.Lg>
  </Box>
);

interface CostItemProps {
  cost?: Partial<DiscountedCost> | null;
  isLoading?: boolean;
  priceProps?: Partial<ComponentProps<typeof Price>>;
}

const ON_SURFACE = 'element/foreground/content/on-surface';

function CostItem({ cost, isLoading = false, priceProps }: CostItemProps) {
  function renderPrice() {
    if (isLoading) return <Skeleton width={80} height={16} borderRadius={4} />;
    const { priceCents } = cost ?? {};
    if (priceCents === undefined || priceCents === null) return <Body.Xs color={ON_SURFACE}>----------</Body.Xs>;
    return <Price size="lg" weight="emphasis" color={ON_SURFACE} {...priceProps} cost={{ ...cost, priceCents }} />;
  }
  return <RideCostContainer>{renderPrice()}</RideCostContainer>;
}

const Cost = ({ children }: { children: ReactNode }) => children;

const CallButton = ({ content = 'Call ride', ...button }: Omit<MainButtonProps, 'content'> & { content?: string }) => (
  <Button color="context" behavior="hug" size="large" style={{ alignSelf: 'flex-end' }} {...button} content={content} />
);

interface Props {
  /** Said when another place, time or car changes it. */
  priceCents?: number | null;
  error?: string;
  children: ReactNode;
}

/** A ride's cost and the button that calls the car. */
export function RideFooter({ priceCents, error, children }: Props) {
  const slots = Children.toArray(children);
  const find = (type: unknown) => slots.find((slot) => isValidElement(slot) && slot.type === type);
  const [cost, button] = [find(Cost), find(CallButton)];
  const hasLargerText = useHasLargerText();
  if (!cost || !button) throw new Error('RideFooter requires both RideFooter.Cost and RideFooter.Button');
  return (
    <Box gap="between-sm" width="100%" px="padding-4xl" py="padding-xl">
      {error && <ErrorMessage message={error} center />}
      <Box
        flexDirection="row"
        // In larger text, the button goes below a cost that leaves it no room.
        flexWrap={hasLargerText ? 'wrap' : 'nowrap'}
        justifyContent="space-between"
        alignItems="flex-end"
        gap="between-md"
      >
        <View {...liveRegion} style={{ flexShrink: 1 }}>
          {cost}
        </View>
        <Announcement>{priceCents != null && `Ride total ${formatCents(priceCents)}`}</Announcement>
        <Box flexGrow={1} flexShrink={1} gap="between-sm" alignItems="flex-end">
          {button}
        </Box>
      </Box>
    </Box>
  );
}

RideFooter.Cost = Cost;
RideFooter.CostItem = CostItem;
RideFooter.CostContent = Content;
RideFooter.Button = CallButton;
