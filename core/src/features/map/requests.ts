/*
 * Describes the one network call behind the map: a POST that sends a circle, its bucket and the
 * search options, and checks the answer against a schema. The partner status is worked out from
 * the request just before sending.
 */
import type { Point } from '@core/features/location/distance';
import { merchantEntitySchema } from '@core/features/merchants/requests';
import { MerchantCategory, type MerchantEntity } from '@core/features/merchants/types';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { MapRegion } from '@platform/map/types';
import { buildMerchantSearchPartnerStatus, type RadiusType } from './map-items';

export const MAP_SUPPORTED_CATEGORIES: readonly MerchantCategory[] = Object.values(MerchantCategory);

/**
 * The whole request is spread into the body, so a field added here is also sent to the server.
 */
export interface MapMerchantSearchRequest extends Point {
  radiusKm: number;
  radiusType: RadiusType;
  limit: number;
  categories: readonly MerchantCategory[];
  sortBy: 'distance' | 'relevance';
  /** Where the map last came to rest; `radius` is in meters. */
  region?: MapRegion & { radius: number };
  /**
   * When true, TESTING joins the partner statuses that are searched.
   */
  isZelkEmployee: boolean;
}

interface SearchResult {
  /**
   * An answer without this list passes the schema, so readers must handle undefined.
   */
  merchants?: MerchantEntity[];
}

/** The slice puts the result into the request's bucket. */
export const searchMerchants = createServiceAction<SearchResult, MapMerchantSearchRequest>(
  'mapMerchants/searchMerchants',
  (request) => ({
    method: 'post',
    url: '/public/merchants/map-search',
    auth: false,
    body: { ...request, partnerStatus: buildMerchantSearchPartnerStatus(request.isZelkEmployee) },
    svc: Svc.Merchant,
    operationId: 'searchMerchants',
    schema: s.object<SearchResult>({ merchants: s.optional(s.list(merchantEntitySchema)) }),
  }),
);
