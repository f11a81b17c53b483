import { LoadingRowGroup } from '@kit/screen/loading';

/** About as long as what comes, so that no button below it is in sight and moves away from under the finger. */
export const LoadingCardPage = () => <LoadingRowGroup count={8} />;
