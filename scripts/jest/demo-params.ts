import { findSourceFiles, loadSourceFile } from './source-files';

/** The `demoParams` of every feature's `demo-params.ts`, by screen name. */
export const loadDemoParams = (): Partial<Record<string, { params?: object; shows: string }>> =>
  Object.assign({}, ...findSourceFiles(/\/demo-params\.ts$/).map((file) => loadSourceFile(file).demoParams));
