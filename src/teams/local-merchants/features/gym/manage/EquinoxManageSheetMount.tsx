import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { useDeepLinkAutoOpen, useDeepLinkParam } from '@core/services/links/use-deep-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useEffect, useEffectEvent, useRef } from 'react';
import { EquinoxManageAccountSheet } from './EquinoxManageAccountSheet';

/** Mounts the manage sheet, and opens it for a link that asks for it. */
export default function EquinoxManageSheetMount({ opensAtOnce = false }: { opensAtOnce?: boolean }) {
  const sheet = useRef<{ open(): void } | null>(null);
  const { navigation } = useZelkNavigation();
  const { memberDetails, isMemberDetailsSettled, linkStatusVariant, ...state } = useEquinoxSignUpState();

  const isRequested = useDeepLinkParam('sheet') === 'manage';
  const isReady = isMemberDetailsSettled && linkStatusVariant === 'linked';
  useDeepLinkAutoOpen(isRequested, isReady, () => {
    sheet.current?.open();
    navigation.setParams({ sheet: undefined, brand: undefined } as never);
  });

  const register = useEffectEvent((mounted: { open(): void } | null) => state.registerManageSheetRef(mounted));
  useEffect(() => {
    register(sheet.current);
    return () => register(null);
  }, []);
  useEffect(() => {
    if (opensAtOnce) sheet.current?.open();
  }, [opensAtOnce]);

  return (
    <EquinoxManageAccountSheet
      ref={sheet}
      accountInfo={memberDetails ? { memberDetails } : null}
      onUnlink={state.resetState}
    />
  );
}
