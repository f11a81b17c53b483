import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import type { ReactNode } from 'react';
import { CenteredContent } from './display';

const CenteredCard = ({ title, subtitle, children }: { title: string; subtitle: string; children: ReactNode }) => (
  <Card shadowMode="xSmallBottom">
    <Box gap="between-xl">
      <CenteredContent title={title} subtitle={subtitle} />
      {children}
    </Box>
  </Card>
);

/** The way on from an invitation that can't be used. */
export function BookRide() {
  const { navigation } = useZelkNavigation();
  return (
    <CenteredCard title="Still need a ride?" subtitle="Book Zelk Car Service, now or later.">
      <Button
        content="Book a ride"
        size="large"
        behavior="fill"
        onPress={() => navigation.replace('RideShareCarServiceScreen')}
      />
    </CenteredCard>
  );
}

interface SignInProps {
  rideshareOfferCode: string;
  /** The ride of a used invitation may be that of the member who signs in. */
  isUsed?: boolean;
}

/** Signing in leads back to the same invitation. */
export function SignIn({ rideshareOfferCode, isUsed = false }: SignInProps) {
  const { navigateTo } = useZelkNavigation();
  const successParams = { screenName: 'RideInvitationScreen', params: { rideshareOfferCode } } as const;
  return (
    <CenteredCard
      title={isUsed ? 'Is it your ride?' : 'This ride is for members'}
      subtitle={isUsed ? 'Sign in to follow it.' : 'Sign in, then choose where and when.'}
    >
      <Button
        content="Sign in"
        size="large"
        behavior="fill"
        onPress={() => navigateTo('LoginPrompt', { successParams })}
      />
    </CenteredCard>
  );
}
