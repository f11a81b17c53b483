/*
 * Downloads a drawing as text and shows it once the answer for the present address is in. A failed
 * download is kept as an answer without text and is asked for again when failed requests are
 * retried.
 */
import { onRetryFailed } from '@platform/connectivity/failed-requests';
import { useEffect, useState } from 'react';
import type { ColorValue, StyleProp, ViewStyle } from 'react-native';
import { SvgDrawing } from './SvgDrawing';
import { fetchSvgText } from './svg-text';

export interface CoreSvgProps {
  uri: string;
  width?: number | string;
  height?: number | string;
  /** For drawings that use the current color. */
  color?: ColorValue;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

type Download = { uri: string; text?: string };

export function CoreSvg({ uri, style = {}, ...rest }: CoreSvgProps) {
  const [download, setDownload] = useState<Download>();

  useEffect(() => {
    let isCurrent = true;
    // Ignores answers that come after the address has changed or the component has gone.
    const settle = (text?: string) => {
      if (isCurrent) setDownload({ uri, text });
    };
    let stopRetrying: (() => void) | undefined;
    function load() {
      // The time of asking is compared with the one a retry names, so only a request sent by then
      // is repeated.
      const askedAt = Date.now();
      // Ends the earlier subscription, so that one failure doesn't lead to several reloads.
      stopRetrying?.();
      fetchSvgText(uri).then(settle, (failure) => {
        console.error('Error fetching SVG:', failure);
        settle();
        // After the cleanup nothing would end a new subscription, so none is made.
        if (isCurrent) stopRetrying = onRetryFailed((sentBefore) => askedAt <= sentBefore && load());
      });
    }
    load();
    return () => {
      isCurrent = false;
      stopRetrying?.();
    };
  }, [uri]);

  // An earlier address may answer late, or still be shown in a row that now stands for something else.
  if (download?.uri !== uri) return null;
  return <SvgDrawing {...download} style={style} {...rest} />;
}
