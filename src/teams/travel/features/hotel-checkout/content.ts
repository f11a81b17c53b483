import { graphql } from '@core/services/content/graphql';

export const POST_PAID_HOTEL_CREDIT_NOTICE_QUERY = graphql<{
  hotelsConfiguration: { postPaidHotelCreditNotice?: string | null } | null;
}>(`
  query PostPaidHotelCreditNotice { hotelsConfiguration { postPaidHotelCreditNotice } }
`);
