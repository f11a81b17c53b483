import { View } from 'react-native';
import { BrickLoading } from '../../icons/BrickLoading';
import {
  DuderOveraLogo,
  Logo,
  OpenTableIcon,
  ZelkBrickLogo,
  ZelkProtectShield,
  ZelkRewardsCorvantaWoodmark,
  ZelkRewardsLogomark,
  ZelkTiersBrick,
} from '../../icons/brand-marks';
import { AlertIcon, Arrow, CheckCircle, Chevron, HelpIcon, InfoIcon, WarningIcon } from '../../icons/fixed-drawings';
import { Icon } from '../../icons/Icon';
import { LogoLockup } from '../../icons/LogoLockup';
import { SvgBankCardBranded } from '../../icons/SvgBankCardBranded';
import { RadialGradient } from '../../images/RadialGradient';
import { PaginatedCarousel } from '../../layout/PaginatedCarousel';
import ActivityIndicator from '../../motion/ActivityIndicator';
import { AnimatedView } from '../../motion/AnimatedView';
import { Box } from '../../styles/Box';
import { Amount } from '../../typography/Amount';
import { Body, Heading } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const cards = [
  'visa-card-branded',
  'mastercard-branded',
  'american-express-card-branded',
  'discover-card-branded',
  'bank-card-branded',
];

export default function Marks() {
  return (
    <>
      <Specimen title="The program" isRow>
        <Logo size={32} />
        <ZelkBrickLogo fontSize={32} />
        <ZelkRewardsLogomark />
        <ZelkProtectShield />
        <ZelkRewardsCorvantaWoodmark />
      </Specimen>
      <Specimen title="Tiers" isRow>
        {[0, 1, 2, 3, 4].map((tier) => (
          <ZelkTiersBrick key={tier} tier={tier} width={40} height={40} />
        ))}
      </Specimen>
      <Specimen title="Partners" isRow>
        <DuderOveraLogo />
        <OpenTableIcon withName />
        <SvgBankCardBranded width={48} height={48} />
        <LogoLockup title="Corvanta" subtitle="Residences" />
      </Specimen>
      <Specimen title="Cards" isRow>
        {cards.map((token) => (
          <Icon key={token} token={token} size="content-3xl" />
        ))}
      </Specimen>
      <Specimen title="Signs" isRow>
        <WarningIcon />
        <AlertIcon triangle />
        <InfoIcon />
        <HelpIcon />
        <CheckCircle />
        <Chevron direction="down" />
        <Arrow />
      </Specimen>
      <Specimen title="Waiting" isRow>
        <BrickLoading width={64} height={64} />
        <BrickLoading />
        <ActivityIndicator />
      </Specimen>
      <Specimen title="Amounts">
        <Amount>$2,140.00</Amount>
        <Amount size="sm">$86.40</Amount>
      </Specimen>
      <Specimen title="Gradient, pages and what enters">
        <View style={{ height: 120, padding: 20, justifyContent: 'flex-end' }}>
          <RadialGradient
            centerX="90%"
            centerY="0%"
            colorStops={[
              { offset: 0, color: 'visual/accent/accent-context' },
              { offset: 1, color: 'visual/fixed/context/context-fixed-deep' },
            ]}
          />
          <Heading.Sm color="visual/foreground/content/on-scrim-black">The context's own light</Heading.Sm>
        </View>
        <PaginatedCarousel
          width={320}
          data={['One', 'Two', 'Three']}
          renderItem={({ item }) => (
            <Box bg="element/background/container" radius="radius-lg" p="padding-5xl" mx="between-2xs">
              <Heading.Sm>{item}</Heading.Sm>
            </Box>
          )}
        />
        <AnimatedView>
          <Body.Sm>Faded in</Body.Sm>
        </AnimatedView>
      </Specimen>
    </>
  );
}
