import { conversionRequest } from '@core/services-query/loyalty/conversion';
import type { ConversionRequest, PointsConversion } from '@core/services-query/loyalty/types';
import { createServiceAction } from '@core/services-query/service-action';

// Unlike `useGetConversionRateQuery`, these ask the service on every call.

export const convertPointsToDollars = createServiceAction<PointsConversion, Omit<ConversionRequest, 'dollarAmount'>>(
  'loyalty/convertPointsToDollars',
  (request) => ({ ...conversionRequest(request), operationId: 'convertPointsToDollars' }),
);

export const convertDollarsToPoints = createServiceAction<PointsConversion, Omit<ConversionRequest, 'pointAmount'>>(
  'loyalty/convertDollarsToPoints',
  (request) => ({ ...conversionRequest(request), operationId: 'convertDollarsToPoints' }),
);
