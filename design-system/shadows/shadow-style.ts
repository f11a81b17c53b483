import type { ViewStyle } from 'react-native';
import type { ShadowLayer } from './shadow-text';

/** One layer as the platform's own shadow. */
export function getShadowStyle(layer: ShadowLayer): ViewStyle {
  try {
    const [red, green, blue, alpha] = layer.startColor.replace(/[^\d.,]/g, '').split(',');
    if (!red || !green || !blue) throw new Error('no color');
    return {
      shadowColor: `rgb(${red}, ${green}, ${blue})`,
      shadowOpacity: alpha ? Number(alpha) : 0.16,
      shadowOffset: { width: layer.offset[0], height: layer.offset[1] },
      shadowRadius: layer.radius,
      elevation: layer.distance,
    };
  } catch {
    console.warn('Invalid shadow format:', layer?.startColor);
    return {};
  }
}
