import { takePhoto } from '@platform/file-picker';
import type { PickResult } from '@platform/file-picker/types';

export type CheckSide = 'front' | 'back';

/** Photographs one side of a paper check. `amount` is what the check should be made out for: "$2,140.00". */
export const captureCheck = (_request: { side: CheckSide; amount: string }): Promise<PickResult> =>
  takePhoto({ quality: 0.8 });
