import { HomeTheme } from '@app/shared/home/HomeTheme';
import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import {
  selectPropertyUnit,
  selectPropertyUuid,
  selectResidentUnit,
  selectResidentUuid,
} from '@core/features/residence/selectors';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import type { Residency } from '@core/features/resident-services/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { isConnectedUnit } from '@core/features/unit-connection/rules';
import { useUserUnits } from '@core/features/unit-connection/use-user-units';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useAppState } from '@core/services/utilities/use-app-state';
import type { MainButtonProps } from '@kit/controls/buttons/Button';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { RailAction } from '@kit/sheets/RailAction';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Label } from '@kit/typography/families';
import { openSystemLink } from '@platform/links';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

export const showFailure = (title: string) => showToast({ title, type: 'negative', animationType: 'TOP' });

/** Addresses come from the property's data, so only web addresses reach the system. */
export async function openWebUrl(url?: string) {
  if (!url || !/^https?:\/\//i.test(url)) throw new Error('Not a web address');
  await openSystemLink(url);
}

/** The current home, if it belongs to a partner property. Only those have resident services. */
export function usePartnerHome() {
  const home = useSelector(selectResidentUnit);
  return home?.inNetwork && home.propertyUuid ? home : undefined;
}

/** For components inside a `ServicePage`, which guarantees a partner home. */
export function useResidency(): Residency {
  return { propertyUuid: useSelector(selectPropertyUuid) ?? '', residentUuid: useSelector(selectResidentUuid) ?? '' };
}

/** A link may be about another of the member's homes. */
function NotOffered() {
  const { navigateTo } = useZelkNavigation();
  const hasPartnerHome = useUserUnits().currentData?.some((unit) => isConnectedUnit(unit) && unit.inNetworkUnit);
  return (
    <EmptyState
      icon="house-regular"
      title="Not available at this home"
      text="Your property doesn’t offer this service through Zelk."
      action={hasPartnerHome ? { label: 'Switch homes', onPress: () => navigateTo('UnitSelectorModal') } : undefined}
    />
  );
}

/** For a newcomer, and for whoever has removed their current home and may have others. */
function NoCurrentHome() {
  const { navigateTo } = useZelkNavigation();
  return (
    <EmptyState
      icon="house-regular"
      title="Choose your home first"
      text="Then you’ll see what your property offers."
      action={{ label: 'Choose or add a home', onPress: () => navigateTo('UnitSelectorModal') }}
    />
  );
}

/** A link can lead to a service before any screen has loaded the home. */
function HomeLoader() {
  const { status, error, retry } = useLoadedHome();
  if (status === 'loading') return <LoadingRows />;
  if (status === 'loaded') return <NoCurrentHome />;
  return <ErrorState title="We couldn’t load your home" onRetry={retry} error={error} />;
}

/** Guards a resident service's screen, which a link can open at any home, and resets it when the home changes. */
export function ServicePage({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const { data: known, loading } = useSelector(selectPropertyUnit);
  const [wasKnown] = useState(known !== undefined);
  // The member may have switched homes on another device meanwhile, and a property answers its residents only.
  const reload = () => dispatch(getCurrentUnitAndDetails());
  useLoad(wasKnown, reload);
  useAppState(() => void reload());
  const home = usePartnerHome();
  if (home) return <HomeTheme key={home.uuid}>{children}</HomeTheme>;
  if (!known) {
    return (
      <Page>
        <HomeLoader />
      </Page>
    );
  }
  return <Page>{loading ? <LoadingRows /> : <NotOffered />}</Page>;
}

function ForResidents({ children }: { children: ReactNode }) {
  if (useResidency().residentUuid) return children;
  return (
    <Page>
      <EmptyState
        icon="house-regular"
        title="Your property doesn’t have you on file yet"
        text="Ask its office to add you as a resident of this home. Then you can use this here."
      />
    </Page>
  );
}

/** The same for a service that a property offers to the residents it knows: whoever has just moved in may not be one yet. */
export const ResidentPage = ({ children }: { children: ReactNode }) => (
  <ServicePage>
    <ForResidents>{children}</ForResidents>
  </ServicePage>
);

interface ServiceSheetProps {
  title: string;
  onClose: () => void;
  /** The sheet's main action. It stays in view while the content scrolls. */
  action?: MainButtonProps;
  /** Why the last press of it failed. */
  error?: string;
  children: ReactNode;
}

/** A sheet that is open for as long as it is rendered. */
export function ServiceSheet({ title, onClose, action, error, children }: ServiceSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => sheet.current?.present(), []);
  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel={title}
      head={<SheetCloseToolBar title={title} onClose={() => sheet.current?.close()} />}
      // With a step its button goes too. A browser's focus would stay on it, and its reader with the step before.
      actionRails={action && <RailAction key={action.content} hasBorder leftButton={action} error={error} />}
      onClosed={onClose}
    >
      <Box gap="between-lg">{children}</Box>
    </SheetPartial>
  );
}

export function DetailRow({ label, value, href }: { label: string; value?: string | null; href?: string }) {
  if (value === undefined || value === null) return null;
  return (
    <Box gap="between-2xs">
      <Secondary.Xs>{label}</Secondary.Xs>
      {href ? (
        <PressTarget role="link" onPress={() => openWebUrl(href).catch(() => showFailure('Unable to open link'))}>
          <Strong.Xxs color="visual/accent/accent-primary" style={styles.link}>
            {value}
          </Strong.Xxs>
        </PressTarget>
      ) : (
        <Strong.Xxs selectable>{value}</Strong.Xxs>
      )}
    </Box>
  );
}

interface ChoicesProps<Value> {
  label: string;
  options: readonly { value: Value; label: string; isDisabled?: boolean }[];
  selected: readonly unknown[];
  onSelect: (value: Value) => void;
}

/** A press on what is chosen already changes nothing, nor what was chosen after it. */
export function Choices<Value extends string | number>({ label, options, selected, onSelect }: ChoicesProps<Value>) {
  return (
    <Box gap="between-sm" role="group" aria-label={label}>
      <Label.Md>{label}</Label.Md>
      <Box gap="between-sm" style={styles.chips}>
        {options.map((option) => (
          <ChipSelect
            key={option.value}
            content={option.label}
            isDisabled={option.isDisabled}
            isSelected={selected.includes(option.value)}
            onPress={() => selected.includes(option.value) || onSelect(option.value)}
          />
        ))}
      </Box>
    </Box>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap' },
  link: { textDecorationLine: 'underline' },
});
