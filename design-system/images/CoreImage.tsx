import { resolveServiceUrl } from '@platform/http/service-origin';
import { useEffect } from 'react';
import { replayClass } from '../styles/replay-class';
import { createImageSourceFromDimensions, logInvalidImgixParams } from './image-service';
import { Picture, type PictureProps } from './Picture';
import { pictureAccess } from './picture-access';

export interface CoreImageProps extends PictureProps {
  resizeMode?: PictureProps['contentFit'];
  /** Size the requested picture only; the box takes its size from the style. */
  width?: number | string;
  height?: number | string;
  /** False leaves the address as it is. */
  useDynamicSizing?: boolean;
}

/** Pictures of the app itself and of the device: in a browser those come as addresses too. */
const isLocal = (uri: string) => /^(\.?\/|data:|blob:|file:|content:)/.test(uri);

type Source = CoreImageProps['source'];

const hasUri = (source: Source): source is { uri: string } =>
  typeof source === 'object' && source !== null && 'uri' in source && typeof source.uri === 'string';

function resolveSource(source: Source): Source {
  if (typeof source === 'string') return resolveServiceUrl(source);
  return hasUri(source) ? { ...source, uri: resolveServiceUrl(source.uri) } : source;
}

export function CoreImage({
  source,
  resizeMode = 'cover',
  style = {},
  width,
  height,
  useDynamicSizing = true,
  ...rest
}: CoreImageProps) {
  const record = hasUri(source) ? source : undefined;
  const remote = record && !isLocal(record.uri) ? record : undefined;
  const address = remote?.uri;
  useEffect(() => {
    if (address) logInvalidImgixParams(address, 'CoreImage');
  }, [address]);
  const sized = remote && useDynamicSizing ? createImageSourceFromDimensions(remote, width, height) : source;

  return (
    <Picture
      {...replayClass()}
      {...pictureAccess(rest.accessibilityLabel ?? rest.alt)}
      source={resolveSource(sized)}
      style={style}
      contentFit={resizeMode}
      // Otherwise a picture stays until the next one has come, in a row that may stand for something else by then.
      recyclingKey={record?.uri}
      {...rest}
    />
  );
}
