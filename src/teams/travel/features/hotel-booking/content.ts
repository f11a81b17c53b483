/*
 * Holds the two content queries of a booked stay: the cancellation texts, a title and a content
 * for each degree of refund, and the letter with its author and signature.
 */
import { graphql } from '@core/services/content/graphql';
import type { CancellationPolicyContent } from '@travel/hotels/refunds';

export const CANCELLATION_POLICY_QUERY = graphql<{ hotelsConfiguration: CancellationPolicyContent | null }>(`
  query HotelCancellationPolicy {
    hotelsConfiguration {
      cancelTitleNonRefundable
      cancelContentNonRefundable
      cancelTitlePartiallyRefundable
      cancelContentPartiallyRefundable
      cancelTitleFullyRefundable
      cancelContentFullyRefundable
    }
  }
`);

/**
 * Any field may be null or missing, so a reader has to check for the body before showing a letter.
 */
interface DvraLetter {
  letterHeader?: string | null;
  letterBody?: string | null;
  letterAuthorName?: string | null;
  letterAuthorTitle?: string | null;
  letterSignatureLight?: { url: string } | null;
  letterSignatureDark?: { url: string } | null;
}

export const DVRA_LETTER_QUERY = graphql<{ dvraConfiguration: DvraLetter | null }>(`
  query DvraLetter {
    dvraConfiguration {
      letterHeader
      letterBody
      letterAuthorName
      letterAuthorTitle
      letterSignatureLight { url }
      letterSignatureDark { url }
    }
  }
`);
