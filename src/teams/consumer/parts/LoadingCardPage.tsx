import { LoadingRowGroup } from '@kit/screen/loading';

/** About as tall as the loaded page, so that what stands below it doesn't move during a press. */
export const LoadingCardPage = () => <LoadingRowGroup count={8} />;
