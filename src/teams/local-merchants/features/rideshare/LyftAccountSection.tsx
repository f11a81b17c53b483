import type { CategorySectionProps } from '@core/features/categories/section-props';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { BelowOffers } from '../category/sections/BelowOffers';
import { LyftLinkedAccountStatus, LyftNotLinkedAccountStatus } from './account-content';
import { ErrorState, LyftAccountStatusLoader, SignInState } from './account-states';
import { Promotion } from './Promotion';
import { RideBenefit } from './RideBenefit';
import { RideshareSheet } from './RideshareSheet';
import { useLyftStatus } from './use-lyft-link';

function AccountStatus({ config }: CategorySectionProps) {
  const { isMember, data, isError, refetch } = useLyftStatus();
  if (!isMember) return <SignInState />;
  // An account that loaded before stays in view while it is read again.
  if (!data) return isError ? <ErrorState onRefresh={refetch} /> : <LyftAccountStatusLoader />;
  return (
    <Box gap="between-lg">
      {data.isLinked ? (
        <LyftLinkedAccountStatus content={config.content} />
      ) : (
        <LyftNotLinkedAccountStatus content={config.content} />
      )}
      <RideBenefit benefitType="ride-credit" />
      <RideshareSheet />
    </Box>
  );
}

/** Whether the member's Lyft account is linked, and what that brings. The page itself ends with the terms. */
export default function LyftAccountSection(props: CategorySectionProps) {
  return (
    <ThemeProvider colorOptions={{ context: 'neighborhood' }}>
      <BelowOffers page={props}>
        <Box gap="between-lg">
          <Promotion />
          <AccountStatus {...props} />
        </Box>
      </BelowOffers>
    </ThemeProvider>
  );
}
