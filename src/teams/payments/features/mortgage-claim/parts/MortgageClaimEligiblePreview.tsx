import { UWM_LOGO_URL } from '@core/features/mortgage/constants';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { InnMortgageEvents, trackInnMortgageClick } from '../../mortgage/events';
import { MORTGAGE_CLAIM_ELIGIBLE_COPY } from '../texts';
import type { ClaimEligibleStep } from '../types';
import { useLoanMatchContinue } from '../use-loan-match';

const UwmZelkPartnershipFan = () => (
  <Box flexDirection="row" py="padding-xs" pl="padding-xs" aria-hidden>
    <Box
      bg="visual/fixed/neutral/neutral-fixed-white"
      borderColor="element/foreground/contour/outline-alternate"
      style={[styles.tile, styles.servicer]}
    >
      <CoreImage source={{ uri: UWM_LOGO_URL }} resizeMode="contain" style={styles.logo} />
    </Box>
    <Box bg="visual/brand/core/zelk-blue" style={[styles.tile, styles.zelk]}>
      <Icon token="logo-regular" size="content-lg" color="visual/fixed/neutral/neutral-fixed-white" />
    </Box>
  </Box>
);

export const ClaimEligibleStepRow = ({ step }: { step: ClaimEligibleStep }) => (
  <ItemRow
    leading={<Thumbnail variant="text-tile" size="lg" text01={step.number} hasHighlight />}
    title={step.title}
    note={step.description}
  />
);

/** Explains claiming a loan. With `canClaim` off, as while claims are blocked, it offers no way to start. */
export function MortgageClaimEligiblePreview({ canClaim = true }: { canClaim?: boolean }) {
  const { primary, partnership, getStarted } = MORTGAGE_CLAIM_ELIGIBLE_COPY;
  const { isContinuing, continueToConnect } = useLoanMatchContinue();
  const start = (source: string) => {
    trackInnMortgageClick(InnMortgageEvents.CLICK_CLAIM_LOAN, { source });
    continueToConnect();
  };
  const button = { size: 'large', behavior: 'fill', isLoading: isContinuing } as const;
  return (
    <>
      {canClaim && (
        <Card layout="balanced" shadowMode="xSmallBottom">
          <Box gap="between-md">
            <UwmZelkPartnershipFan />
            <Heading.Md>{primary.title}</Heading.Md>
            <Secondary.Sm>{primary.description}</Secondary.Sm>
            <Button {...button} content={primary.claimLoan} onPress={() => start('eligible-card')} />
          </Box>
        </Card>
      )}
      <Box gap="between-sm">
        <SectionHeading title={partnership.title} />
        {partnership.description.map((paragraph) => (
          <Secondary.Sm key={paragraph}>{paragraph}</Secondary.Sm>
        ))}
      </Box>
      <RowGroup title={getStarted.title}>
        {getStarted.steps.map((step) => (
          <ClaimEligibleStepRow key={step.id} step={step} />
        ))}
      </RowGroup>
      {canClaim && (
        <Button {...button} color="secondary" content={primary.getStarted} onPress={() => start('eligible-steps')} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  tile: { width: 64, height: 64, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  servicer: { borderWidth: 1, transform: [{ rotate: '-8deg' }] },
  zelk: { marginLeft: -4, transform: [{ rotate: '8deg' }] },
  logo: { width: 48, height: 16 },
});
