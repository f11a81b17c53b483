import { SHEET_FRAGMENT } from '@core/services/content/fragments/sheet';
import { graphql } from '@core/services/content/graphql';
import type { SheetRecord } from '@core/services/content/records';

export interface PartnerCardLink {
  partnerId: string;
  title: string;
  cardName: string;
  cardImage: { responsiveImage: { src: string; width: number; height: number; alt: string | null } } | null;
  description: string;
  cardDisclaimer: string | null;
  nonCardHolderTitle: string | null;
  nonCardHolderDescription: string | null;
  redirectSlug: string | null;
  /** What the card's number starts with. */
  cardBin: string;
  cardNumberValidationError: string | null;
  termsAndConditions: string | null;
  cardLinkingModal: SheetRecord | null;
}

const cardQuery = (filter: 'partnerId' | 'cardProduct') =>
  graphql<{ partnerCardLink: PartnerCardLink | null }>(`
    query PartnerCardLink($${filter}: String) {
      partnerCardLink(filter: { ${filter}: { eq: $${filter} } }) {
        partnerId
        title
        cardName
        cardImage { responsiveImage(imgixParams: { fit: crop, w: 185, h: 117 }) { src width height alt } }
        description
        cardDisclaimer
        nonCardHolderTitle
        nonCardHolderDescription
        redirectSlug
        cardBin
        cardNumberValidationError
        termsAndConditions
        cardLinkingModal { ${SHEET_FRAGMENT} }
      }
    }
  `);

export const PARTNER_CARD_QUERY = cardQuery('partnerId');
export const PARTNER_CARD_CARD_PRODUCT_QUERY = cardQuery('cardProduct');

export const PARTNER_CARD_TERMS_AND_CONDITIONS_QUERY = graphql<{
  partnerCardLink: Pick<PartnerCardLink, 'termsAndConditions'> | null;
}>(`
  query PartnerCardTerms($cardProduct: String) {
    partnerCardLink(filter: { cardProduct: { eq: $cardProduct } }) { termsAndConditions }
  }
`);

type MembershipLink = Record<'cardProduct' | 'title' | 'description' | 'inputLabel' | 'inputPlaceholder', string>;

export const PARTNER_CARD_MEMBERSHIP_LINK_QUERY = graphql<{ partnerCardMembershipLink: MembershipLink | null }>(`
  query PartnerCardMembershipLink($cardProduct: String) {
    partnerCardMembershipLink(filter: { cardProduct: { eq: $cardProduct } }) {
      cardProduct
      title
      description
      inputLabel
      inputPlaceholder
    }
  }
`);
