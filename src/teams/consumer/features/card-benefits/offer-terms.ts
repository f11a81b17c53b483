/*
 * Gives the card's offer terms link a short local name.
 */
import { externalLinks } from '@core/features/legal-documents/external-links';

export const ZELK_CARD_OFFER_TERMS_URL = externalLinks.Legal.ZelkCardOfferTerms;
