import { ScreenLoading } from '@kit/screen/ScreenLoading';

/** Holds the place while something decides which screen comes. */
export default function Loading() {
  return <ScreenLoading />;
}
