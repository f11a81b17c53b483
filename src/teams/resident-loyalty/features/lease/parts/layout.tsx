import { HomeTheme } from '@app/shared/home/HomeTheme';
import { formatAwardDollars } from '@core/features/awards/amounts';
import {
  selectHasInitialized,
  selectionBroughtBack,
  selectLeaseSelection,
} from '@core/features/lease-management/state';
import type { LeaseEntry, LeaseVariant } from '@core/features/lease-management/types';
import {
  selectLeaseRenewalSelectedBundle,
  selectLeaseRenewalSelectedOption,
  setRenewalSelectedBundle,
  setRenewalSelectedOption,
} from '@core/features/leases/state';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import { useOwnForm } from '@core/features/store/use-own-form';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Divider } from '@kit/layout/Divider';
import { ReachByKeys } from '@kit/layout/ReachByKeys';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { PageHeader } from '@kit/screen/PageHeader';
import { PAGE_END_PADDING, pageColumn } from '@kit/screen/page-layout';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box, type BoxProps } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import type { TokenTextProps } from '@kit/typography/TokenText';
import { useIsFocused } from '@react-navigation/native';
import {
  type ComponentRef,
  createContext,
  type ReactNode,
  type RefObject,
  useEffectEvent,
  useLayoutEffect,
  useRef,
} from 'react';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { type OfferPurpose, useSelectedLease, useSelectOffer } from '../hooks';

/** Where the property states no rent, the lease does. */
export const formatRent = (cents?: number) =>
  cents === undefined ? 'See lease' : `${formatAwardDollars(cents / 100)}/mo`;

export function LeaseScreenContainer({ children }: { children: ReactNode }) {
  const { top } = useZelkSafeInsets();
  return (
    <Box flex={1} bg="element/background/section" style={{ paddingTop: top }}>
      {children}
    </Box>
  );
}

export type ScrollViewRef = RefObject<ComponentRef<typeof ScrollView> | null>;

/** The enclosing `ContentContainer`, for rows that scroll themselves into view. */
export const ContentScrollContext = createContext<ScrollViewRef | undefined>(undefined);

export function ContentContainer({ children }: { children: ReactNode }) {
  const ref: ScrollViewRef = useRef(null);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" ref={ref} contentContainerStyle={styles.content}>
      <ReachByKeys />
      <ContentScrollContext value={ref}>{children}</ContentScrollContext>
    </ScrollView>
  );
}

export const ButtonsContainer = (props: BoxProps) => <Box gap="between-sm" {...props} />;
export const LoadingContainer = (props: BoxProps) => <Box justifyContent="center" {...props} />;

/** A padded card. */
export const InnerContainer = (props: BoxProps) => (
  <Box
    bg="element/background/surface"
    borderColor="element/foreground/contour/divider"
    radius="radius-lg"
    p="padding-3xl"
    gap="between-md"
    style={styles.card}
    {...props}
  />
);

interface HeaderProps {
  title: string;
  onBackPress: () => void;
  onFaqPress?: () => void;
}

export function LeaseRenewalHeader({ title, onBackPress, onFaqPress }: HeaderProps) {
  const faq = onFaqPress && (
    <ButtonLink
      content="FAQ"
      leftIcon="question-circle-regular"
      size="large"
      color="secondary"
      // In a browser, a control's name must contain its visible text.
      accessibilityLabel={Platform.OS === 'web' ? 'FAQ' : 'FAQs'}
      accessibilityHint="View frequently asked questions"
      onPress={onFaqPress}
    />
  );
  return (
    <View>
      <View style={styles.back}>
        <ButtonIcon
          icon="caret-left-bold"
          size="small"
          treatment="ghost"
          color="material"
          accessibilityLabel="Go back"
          accessibilityHint="Go back to previous screen"
          onPress={onBackPress}
        />
      </View>
      <PageHeader title={title} leave="none" action={faq && <Box pr="padding-lg">{faq}</Box>} />
      <Divider />
    </View>
  );
}

interface InfoProps extends Pick<TokenTextProps, 'mode'> {
  label: string;
  value: string;
  valueStyle?: TokenTextProps['style'];
}

export const Info = ({ label, value, mode, valueStyle }: InfoProps) => (
  <Box accessible gap="between-3xs" flexShrink={1}>
    <Secondary.Sm>{label}</Secondary.Sm>
    <Strong.Sm mode={mode} style={valueStyle}>
      {value}
    </Strong.Sm>
  </Box>
);

interface SelectedLeaseProps {
  title: string;
  emptyTitle: string;
  /** What the screen is about. A link opens it whichever lease is selected. */
  type?: LeaseVariant;
  purpose?: OfferPurpose;
  /** Above the empty state. */
  emptyNotice?: ReactNode;
  /** Returns nothing for a lease that the screen isn't about. */
  children: (entry: LeaseEntry) => ReactNode;
}

/**
 * A link can lead to another lease over this offer, which selects that one. This screen then selects its own again, with the
 * term and reward that the member had chosen.
 */
function KeptOffer() {
  useOwnForm(selectLeaseSelection, selectionBroughtBack);
  useOwnForm(selectLeaseRenewalSelectedOption, setRenewalSelectedOption);
  useOwnForm(selectLeaseRenewalSelectedBundle, setRenewalSelectedBundle);
  return null;
}

/** The property's email may lead here before the member has added their home, which brings its lease. */
function NoLease({ title }: { title: string }) {
  const { navigateTo } = useZelkNavigation();
  const { home, status } = useLoadedHome();
  const hasNoHome = !home && status === 'loaded';
  return (
    <EmptyState
      icon="signature-regular"
      title={title}
      text="Leases and offers from properties in the Zelk network show up here."
      action={hasNoHome ? { label: 'Choose or add a home', onPress: () => navigateTo('UnitSelectorModal') } : undefined}
    />
  );
}

/** The loading, error and empty states of a screen about the selected lease. */
export function SelectedLease({ title, emptyTitle, emptyNotice, type, purpose, children }: SelectedLeaseProps) {
  const { entry, isLoading, isError, error, refetch } = useSelectedLease();
  const hasDefault = useSelector(selectHasInitialized);
  // Beneath another screen, it leaves the selection to that one.
  const canSelect = useIsFocused() && hasDefault && entry !== undefined;
  const homeId = useSelector(selectUnitUuid);
  const selectOffer = useEffectEvent(useSelectOffer());
  useLayoutEffect(() => {
    if (canSelect && type) selectOffer(type, purpose);
  }, [canSelect, type, purpose]);
  let state = (
    <>
      {emptyNotice}
      <NoLease title={emptyTitle} />
    </>
  );
  if (isError) state = <ErrorState title="We couldn’t load your lease" onRetry={refetch} error={error} />;
  if (isLoading)
    state = (
      <LoadingContainer>
        <LoadingRowGroup count={3} />
      </LoadingContainer>
    );
  return (
    <HomeTheme>
      {/* What was selected for a former home doesn't come back. */}
      {type && <KeptOffer key={homeId} />}
      {(entry && children(entry)) || <Page title={title}>{state}</Page>}
    </HomeTheme>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: StyleSheet.hairlineWidth },
  content: { ...pageColumn, flexGrow: 1, gap: 20, paddingTop: 20, paddingBottom: PAGE_END_PADDING },
  back: { position: 'absolute', zIndex: 1, left: 8, top: 0, bottom: 0, justifyContent: 'center' },
});
