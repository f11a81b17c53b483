import type { AppStore } from '@core/features/store/create-store';
import { reloadQueries } from '@core/features/store/reload-queries';
import { getClient } from '@core/services/content/content-client';
import { reportError } from '@core/services/errors/report-error';
import { within } from '@platform/time-limit';
import { Component, type ComponentType, type ContextType, type ErrorInfo, isValidElement, type ReactNode } from 'react';
import { ReactReduxContext } from 'react-redux';
import { ScreenErrorFallback } from './ScreenErrorFallback';

export interface FallbackProps {
  error: unknown;
  /** Loads the cached data anew, then renders the children again. */
  resetError(): void;
  isResetting: boolean;
}

interface Props {
  children?: ReactNode;
  FallbackComponent?: ComponentType<FallbackProps>;
  /** Names the boundary in crash reports. */
  source?: string;
  /** Takes the place of the crash report. */
  onError?: (error: unknown, info: ErrorInfo) => void;
  /** What the children show. A list draws its next record in the row of a broken one, which must not hide it. */
  subject?: object;
}

/** `caught` is a record, since anything can be thrown, `undefined` too. */
interface State {
  caught?: { error: unknown };
  isResetting?: boolean;
  subject?: object;
}

/** One slow request must not hold the screen back for long. */
const RELOAD_LIMIT_MS = 5000;

/** Handlers and elements are often made anew for the same record. */
const isSameSubject = (one: object = {}, other: object = {}) =>
  Object.entries(one).every(
    ([key, value]) =>
      typeof value === 'function' || isValidElement(value) || value === (other as Record<string, unknown>)[key],
  );

/** Keeps a render error from taking down more than its own part of the app. */
export class ErrorBoundary extends Component<Props, State> {
  static override contextType = ReactReduxContext;

  override state: State = {};

  static getDerivedStateFromError = (error: unknown): State => ({ caught: { error } });

  static getDerivedStateFromProps = ({ subject }: Props, state: State): State =>
    state.caught && !isSameSubject(subject, state.subject) ? { caught: undefined, subject } : { subject };

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    const { onError, source = 'error-boundary' } = this.props;
    if (onError) onError(error, info);
    else reportError(error, { source, ...(info.componentStack && { componentStack: info.componentStack }) });
  }

  /** The usual cause of a crash is a cached response, which would only crash the children again. */
  resetError = async () => {
    if (this.state.isResetting) return;
    getClient().clearCache();
    const redux = this.context as ContextType<typeof ReactReduxContext>;
    if (redux) {
      this.setState({ isResetting: true });
      await within(RELOAD_LIMIT_MS, reloadQueries(redux.store as AppStore), 'Reload timed out').catch(() => {});
    }
    this.setState({ caught: undefined, isResetting: false });
  };

  override render() {
    const { caught, isResetting = false } = this.state;
    if (!caught) return this.props.children;
    const Fallback = this.props.FallbackComponent ?? ScreenErrorFallback;
    return <Fallback error={caught.error} resetError={this.resetError} isResetting={isResetting} />;
  }
}

export function withErrorBoundary<Props extends object>(
  Guarded: ComponentType<Props>,
  FallbackComponent?: ComponentType<FallbackProps>,
) {
  return function WithErrorBoundary(props: Props) {
    return (
      <ErrorBoundary source="widget-error-boundary" FallbackComponent={FallbackComponent} subject={props}>
        <Guarded {...props} />
      </ErrorBoundary>
    );
  };
}

const Nothing = () => null;

/** For one block of a screen: if it fails to render, it is reported and leaves a gap. */
export const withWidgetBoundary = <Props extends object>(Block: ComponentType<Props>) =>
  withErrorBoundary(Block, Nothing);
