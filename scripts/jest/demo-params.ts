import type { AskService } from '../../core/src/services/navigation/route-params';
import { findSourceFiles, loadSourceFile } from './source-files';

export interface DemoEntry {
  params?: object | ((ask: AskService, serviceUrl: string) => Promise<object | undefined>);
  shows: string;
  from?: { screen: string; params?: object; press: (string | RegExp)[] };
  member?: string;
}

/** The `demoParams` of every feature's `demo-params.ts`, by screen name. */
export const loadDemoParams = (): Partial<Record<string, DemoEntry>> =>
  Object.assign({}, ...findSourceFiles(/\/demo-params\.ts$/).map((file) => loadSourceFile(file).demoParams));
