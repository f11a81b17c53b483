import { type ReactNode, useState } from 'react';
import { CoreImage, type CoreImageProps } from './CoreImage';
import { PictureRetry } from './PictureRetry';

interface ImageWithFallbackProps extends CoreImageProps {
  renderError?: () => ReactNode;
}

/** A new source is tried at once, and a lost one when the connection or the member returns. */
export function ImageWithFallback({ alt = 'Image', onError, renderError, ...image }: ImageWithFallbackProps) {
  const source = JSON.stringify(image.source);
  const [failedSource, setFailedSource] = useState<string>();
  if (renderError && failedSource !== undefined && failedSource === source) {
    return (
      <>
        {renderError()}
        <PictureRetry onRetry={() => setFailedSource(undefined)} />
      </>
    );
  }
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
