import type { EquinoxVariant } from './types';

export interface EquinoxVariantCopy {
  title: string;
  subtitle: string;
  ctaText: string;
  showPromoBanner: boolean;
  /** The benefits of every status tier. */
  showAllTiers: boolean;
  showAlreadyMemberLink: boolean;
  showTermsLink: boolean;
}

function createVariantConfig(brand: string, signUpTitle: string): Record<EquinoxVariant, EquinoxVariantCopy> {
  const signUp = {
    title: signUpTitle,
    subtitle: `Members get even more from their ${brand} membership with Zelk.`,
    ctaText: 'Sign up',
    showPromoBanner: true,
    showAlreadyMemberLink: true,
    showTermsLink: false,
  };
  return {
    unauthenticated: { ...signUp, showAllTiers: true },
    nonDeterministic: { ...signUp, showAllTiers: false },
    deterministic: {
      title: `We found your ${brand} membership`,
      subtitle: `Link ${brand} to access benefits exclusive to Zelk Members.`,
      ctaText: 'Connect membership',
      showPromoBanner: false,
      showAllTiers: false,
      showAlreadyMemberLink: false,
      showTermsLink: true,
    },
  };
}

/** In place of the invitation to connect it. The button stays, for whoever waits in vain. */
export const BEING_CONFIRMED_COPY = {
  title: 'Equinox is confirming your membership',
  subtitle: 'Your Zelk benefits start once it’s connected. If that takes too long, connect it again.',
};

export const EQUINOX_VARIANT_CONFIG = createVariantConfig('Equinox', 'Create an Equinox membership');
export const ZEPHYR_VARIANT_CONFIG = createVariantConfig('Zuzode', 'Create a Zuzode membership');
