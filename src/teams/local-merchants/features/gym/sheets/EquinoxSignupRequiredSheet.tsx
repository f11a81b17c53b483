import { useAuth } from '@core/features/auth/selectors';
import { getEquinoxVariant, isBeingConfirmed } from '@core/features/gym/rules';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { BEING_CONFIRMED_COPY, EQUINOX_VARIANT_CONFIG } from '@core/features/gym/texts';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { useEquinoxBenefits } from '../content';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import { BONUS_BENEFIT, SignUpBenefits } from '../parts/SignUpBenefits';
import { TermsLinks } from '../parts/TermsLinks';
import type { GymSheetProps } from './GymSheets';

/** The way in for everybody who isn't linked: join, or connect the membership that was found. */
export function useEntryCopy() {
  const { isAuthenticated } = useAuth();
  const { linkStatusVariant, memberDetails } = useEquinoxSignUpState();
  const variant = getEquinoxVariant(isAuthenticated, memberDetails);
  // A canceled membership can't be connected, so whoever had one joins again.
  const isJoining = variant !== 'deterministic' || linkStatusVariant === 'signup';
  return {
    isJoining,
    ...EQUINOX_VARIANT_CONFIG[isJoining && isAuthenticated ? 'nonDeterministic' : variant],
    ...(isBeingConfirmed(memberDetails) && BEING_CONFIRMED_COPY),
  };
}

export function EquinoxSignupRequiredSheet({ isForClass, onClosed }: GymSheetProps & { isForClass?: boolean }) {
  const sheet = useRef<SheetHandle>(null);
  const { openSignUp, connectMembership, isConnecting } = useEquinoxSignUpState();
  const { benefits } = useEquinoxBenefits();
  const copy = useEntryCopy();

  function goOn() {
    if (!copy.isJoining) return connectMembership();
    sheet.current?.close();
    openSignUp();
  }

  return (
    <SheetPartial ref={sheet} index={0} accessibilityLabel={copy.title} onClosed={onClosed}>
      <Box gap="between-xl">
        <SheetCloseButton onPress={() => sheet.current?.close()} />
        <Box gap="between-sm">
          <Heading.Lg>{copy.title}</Heading.Lg>
          <Secondary.Md>{isForClass ? 'Equinox classes are for Equinox members.' : copy.subtitle}</Secondary.Md>
        </Box>
        {copy.showPromoBanner && <SignUpBenefits benefits={[BONUS_BENEFIT, ...benefits]} hideTitle />}
        {copy.showAllTiers && <Secondary.Sm>Included with every Zelk status, from Blue up.</Secondary.Sm>}
        <Box gap="between-sm">
          <Button
            content={copy.ctaText}
            size="large"
            behavior="fill"
            isLoading={!copy.isJoining && isConnecting}
            onPress={goOn}
          />
          {copy.showAlreadyMemberLink && (
            <Button
              content="Already a member?"
              treatment="ghost"
              behavior="fill"
              isLoading={isConnecting}
              onPress={connectMembership}
            />
          )}
        </Box>
        {copy.showTermsLink && <TermsLinks />}
      </Box>
    </SheetPartial>
  );
}
