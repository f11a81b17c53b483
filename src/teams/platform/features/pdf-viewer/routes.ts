import { on } from '@core/services/events/event-bus';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** `pdfPath` is the `uri` of a file from `makePdf`, `savePdf` or `downloadPdf`. */
    PDFViewer: { pdfPath: string; title?: string };
  }
}

/** The viewer has no path, so no link can open it. */
export const pdfViewerScreens: RouteEntry[] = [
  { name: 'PDFViewer', getComponent: lazyScreen(() => import('./screens/PDFViewer')) },
];

// Saved documents belong to the member. This listens from start-up, because an earlier run may have left some.
on('onSessionEnded', () => {
  import('@platform/pdf/store').then(({ pdfStore }) => pdfStore.clear()).catch(() => {});
});
