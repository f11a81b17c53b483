/** All that this app uses of the browser's crash reporting kit. */
export {
  addBreadcrumb,
  captureException,
  captureMessage,
  init,
  logger,
  setUser,
} from '@sentry/browser';
