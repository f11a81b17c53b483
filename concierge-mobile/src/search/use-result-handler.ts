import { trackEvent, ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';
import { Keyboard } from 'react-native';
import { OmnisearchTrackingEvents } from '../constants';
import { useConciergeFeature } from '../provider/callbacks';
import { useConciergeAnalytics, useConciergeToast } from '../provider/host-contexts';
import type { OnResultPress } from './SearchResults';

export function useResultHandler(send: (text: string, options: { source: string }) => void): OnResultPress {
  const { callbacks } = useConciergeFeature('search');
  const { track } = useConciergeAnalytics();
  const toast = useConciergeToast();
  const showComingSoon = () => toast.show('Routing redirects are coming soon', 'info');

  return (result, context) => {
    const { searchQuery, merchantIndex, contextualDescription, extractiveDescription } = context;
    if (result.resultType === 'action') {
      if (searchQuery.trim()) send(searchQuery.trim(), { source: 'omnisearch_action' });
      return;
    }
    if (result.resultType !== 'routes' && result.resultType !== 'merchant') return showComingSoon();

    Keyboard.dismiss();
    track('Concierge: omnisearch_result_clicked', {
      platform: 'app',
      search_query: searchQuery,
      result_position: merchantIndex + 1,
      result_category: context.category,
      result_type: context.resultType,
      merchant_name: result.name,
      merchant_id: result.id,
      merchant_description: extractiveDescription,
    });
    if (result.resultType === 'routes') return callbacks?.onRouteClick?.(result, context);

    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: OmnisearchTrackingEvents.OMNISEARCH_RESULTS_CLICK,
      objectType: ZelkEventObjectType.TILE,
      metadata: { searchQuery, merchantName: result.name, merchantIndex, contextualDescription, extractiveDescription },
    });
    if (callbacks) callbacks.onMerchantClick(result, context);
    else showComingSoon();
  };
}
