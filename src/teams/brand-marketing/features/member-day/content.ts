import type {
  ArticleRecord,
  FitnessEditorialRecord,
  LetterRecord,
  VelloraHubRecord,
  VelloraOfferRecord,
} from '@core/features/member-day/types';
import { INSTANT_OFFER_FRAGMENT } from '@core/services/content/fragments/instant-offer';
import { graphql } from '@core/services/content/graphql';

const OFFER_FIELDS = `
  id
  slug
  offerType
  title
  description
  imageUrl
  category { key name }
  isVelloraOffer
  isVelloraExclusive
  isDrop
  enrollmentStartTime
  enrollmentEndTime
  video { mp4Url thumbnailUrl badge }
`;

export const VELLORA_OFFERS_QUERY = graphql<{ allVelloraOffers: VelloraOfferRecord[] }>(`
  query VelloraOffers { allVelloraOffers { ${OFFER_FIELDS} } }
`);

export const VELLORA_OFFER_QUERY = graphql<{ velloraOffer: VelloraOfferRecord | null }>(`
  query VelloraOffer($slug: String) {
    velloraOffer(filter: { slug: { eq: $slug } }) {
      ${OFFER_FIELDS}
      content
      terms
      ctaText
      minimumAppVersion
      linkedExternalUrl
      lpid
      promoCode
      codeDescription
      benefitType
      tabGroupId
      instantOffer { ${INSTANT_OFFER_FRAGMENT} }
    }
  }
`);

export const VELLORA_HUB_QUERY = graphql<{ velloraHub: VelloraHubRecord | null }>(`
  query VelloraHub {
    velloraHub {
      letter { title description image { url } }
      survey { surveyId title description }
      articles { _modelApiKey id title topic { name } heroImage { url } }
    }
  }
`);

export const CEO_LETTER_QUERY = graphql<{ ceoLetter: LetterRecord | null }>(`
  query CeoLetter { ceoLetter { title text image { url } signature { url } authorName authorTitle } }
`);

const ARTICLE_FIELDS = `
  id
  title
  subtitle
  topic { name }
  heroImage { url }
  caption
  publishedOn
  blocks { id photo { url } caption quote text video { video { mp4Url thumbnailUrl } } }
`;

export const ARTICLE_QUERY = graphql<{ article: ArticleRecord | null }>(`
  query Article($id: ItemId) { article(filter: { id: { eq: $id } }) { ${ARTICLE_FIELDS} } }
`);

export const FITNESS_EDITORIAL_QUERY = graphql<{ fitnessEditorial: FitnessEditorialRecord | null }>(`
  query FitnessEditorial($id: ItemId) {
    fitnessEditorial(filter: { id: { eq: $id } }) {
      ${ARTICLE_FIELDS}
      partnerName
      allRedemptionItems { id title pointValue }
    }
  }
`);
