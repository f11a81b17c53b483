import { graphql } from '@core/services/content/graphql';

export interface StageContent {
  stageName: string;
  step?: number | null;
  stepLabel?: string | null;
  title: string;
  body: string;
  primaryCta: string;
  termsAboveCta?: string | null;
  termsBelowCta?: string | null;
  cardArt?: { responsiveImage?: { src: string } | null } | null;
}

export const CARDLESS_APPLICATION_QUERY = graphql<{ cardlessApplicationVariant?: { stages: StageContent[] } | null }>(`
  query CardlessApplication($variant: String) {
    cardlessApplicationVariant(filter: { variant: { eq: $variant } }) {
      variant
      stages {
        stageName
        step
        stepLabel
        title
        body
        primaryCta
        termsAboveCta
        termsBelowCta
        cardArt {
          responsiveImage(imgixParams: { fm: png, w: 300, fit: fill }) { src width height alt }
        }
      }
    }
  }
`);
