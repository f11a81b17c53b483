import { leadsSomewhere } from '@app/navigation/built-screens';
import type { RouteRecord } from '@core/services/content/records';

/** The link of a content record, when this version of the app has the screen that it leads to. */
export function openableLink(route: { _modelApiKey: string } | null | undefined): string | undefined {
  if (route?._modelApiKey !== 'route') return undefined;
  const { externalUrlMobile, externalUrl } = route as RouteRecord;
  const link = externalUrlMobile || externalUrl;
  return link && leadsSomewhere(link) ? link : undefined;
}
