import { type ReactNode, useState } from 'react';
import { CoreImage, type CoreImageProps } from './CoreImage';

interface ImageWithFallbackProps extends CoreImageProps {
  renderError?: () => ReactNode;
}

/** A new source is tried again. */
export function ImageWithFallback({ alt = 'Image', onError, renderError, ...image }: ImageWithFallbackProps) {
  const source = JSON.stringify(image.source);
  const [failedSource, setFailedSource] = useState<string>();
  if (renderError && failedSource !== undefined && failedSource === source) return renderError();
  return (
    <CoreImage
      {...image}
      alt={alt}
      onError={(event) => {
        setFailedSource(source);
        onError?.(event);
      }}
    />
  );
}
