import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  BrandSurvey: { params: { surveyId: 'winter-table' }, shows: 'Help set our winter table' },
};
