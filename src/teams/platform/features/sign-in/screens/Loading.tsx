import { ScreenLoading } from '@app/teams/platform/parts/ScreenLoading';

/** Holds the place while something decides which screen comes. */
export default function Loading() {
  return <ScreenLoading />;
}
